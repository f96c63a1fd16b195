import {
  getDocument,
  PDFDataRangeTransport,
  PDFWorker,
  VerbosityLevel,
  type PDFDocumentProxy,
} from 'pdfjs-dist/legacy/build/pdf.mjs';
import { readerFiles, workerCode } from './files';

export type ReadPart = (from: number, to: number) => Promise<string>;

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));

function fileOf(name: string) {
  const file = readerFiles[name];
  if (!file) throw new Error(`No ${name} in the app`);
  return bytesOf(file);
}

class Characters {
  fetch = async ({ name }: { name: string }) => ({ cMapData: fileOf(name), isCompressed: true });
}
class Files {
  fetch = async ({ filename }: { filename: string }) => fileOf(filename);
}

/** Asks the app for the parts of the file as they are needed: a long one opens as fast as a short one. */
class Parts extends PDFDataRangeTransport {
  constructor(
    size: number,
    private readonly ask: ReadPart,
    private readonly onFail: (error: unknown) => void,
  ) {
    super(size, null);
  }

  override requestDataRange(from: number, to: number) {
    this.ask(from, to).then((part) => this.onDataRange(from, bytesOf(part)), this.onFail);
  }
}

/** Reads a PDF file of so many bytes; `close` ends its worker. */
export function openPdf(size: number, read: ReadPart) {
  const code = URL.createObjectURL(new Blob([workerCode()], { type: 'text/javascript' }));
  const thread = new Worker(code);
  const worker = PDFWorker.create({ port: thread, verbosity: VerbosityLevel.ERRORS });

  const document = new Promise<PDFDocumentProxy>((resolve, reject) => {
    // Neither is told by the library itself.
    thread.addEventListener('error', ({ message }) => reject(new Error(message || 'no worker')));
    const range = new Parts(size, read, reject);
    getDocument({
      range,
      rangeChunkSize: 2 ** 18,
      disableAutoFetch: true,
      disableStream: true,
      worker,
      verbosity: VerbosityLevel.ERRORS,
      useWorkerFetch: false,
      CMapReaderFactory: Characters,
      StandardFontDataFactory: Files,
      WasmFactory: Files,
      isEvalSupported: false,
    }).promise.then(resolve, reject);
  });

  const close = () => {
    worker.destroy();
    thread.terminate();
    URL.revokeObjectURL(code);
  };
  return { document, close };
}
