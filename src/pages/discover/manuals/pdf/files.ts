/** The build puts a package's file here, as text or in base 64. */
declare function fileText(name: string): string;
declare function fileData(name: string): string;

/** A plain script: a page that is a file, as on phones, can start no worker that is a module. */
export const workerCode = () =>
  fileText('pdfjs-dist/legacy/build/pdf.worker.min.mjs')
    .replace(/export\{\w+\};?$/, '')
    .replaceAll('import.meta.url', '""');

/** What a PDF file may count on: the character tables of Chinese fonts that it doesn't bring, signs, picture formats. */
export const readerFiles: Record<string, string> = {
  'Adobe-GB1-UCS2': fileData('pdfjs-dist/cmaps/Adobe-GB1-UCS2.bcmap'),
  'GB-EUC-H': fileData('pdfjs-dist/cmaps/GB-EUC-H.bcmap'),
  'GB-EUC-V': fileData('pdfjs-dist/cmaps/GB-EUC-V.bcmap'),
  'GBpc-EUC-H': fileData('pdfjs-dist/cmaps/GBpc-EUC-H.bcmap'),
  'GBpc-EUC-V': fileData('pdfjs-dist/cmaps/GBpc-EUC-V.bcmap'),
  'GBK-EUC-H': fileData('pdfjs-dist/cmaps/GBK-EUC-H.bcmap'),
  'GBK-EUC-V': fileData('pdfjs-dist/cmaps/GBK-EUC-V.bcmap'),
  'GBKp-EUC-H': fileData('pdfjs-dist/cmaps/GBKp-EUC-H.bcmap'),
  'GBKp-EUC-V': fileData('pdfjs-dist/cmaps/GBKp-EUC-V.bcmap'),
  'GBK2K-H': fileData('pdfjs-dist/cmaps/GBK2K-H.bcmap'),
  'GBK2K-V': fileData('pdfjs-dist/cmaps/GBK2K-V.bcmap'),
  'UniGB-UCS2-H': fileData('pdfjs-dist/cmaps/UniGB-UCS2-H.bcmap'),
  'UniGB-UCS2-V': fileData('pdfjs-dist/cmaps/UniGB-UCS2-V.bcmap'),
  'UniGB-UTF16-H': fileData('pdfjs-dist/cmaps/UniGB-UTF16-H.bcmap'),
  'UniGB-UTF16-V': fileData('pdfjs-dist/cmaps/UniGB-UTF16-V.bcmap'),
  'FoxitSymbol.pfb': fileData('pdfjs-dist/standard_fonts/FoxitSymbol.pfb'),
  'FoxitDingbats.pfb': fileData('pdfjs-dist/standard_fonts/FoxitDingbats.pfb'),
  'jbig2.wasm': fileData('pdfjs-dist/wasm/jbig2.wasm'),
  'openjpeg.wasm': fileData('pdfjs-dist/wasm/openjpeg.wasm'),
};
