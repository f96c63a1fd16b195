/** The page brings the reader of PDF files, so it loads when the first manual opens. */
export const loadPage = async () => (await import('./PdfPage')).default;
