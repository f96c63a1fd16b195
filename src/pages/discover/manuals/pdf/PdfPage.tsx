'use dom';

import type { DOMProps } from 'expo/dom';
import type { PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { useEffect, useRef, useState } from 'react';
import { openPdf, type ReadPart } from './openPdf';
import { pageStyles } from './pageStyles';
import { Sheet, shapeOf } from './Sheet';
import { watchZoom } from './zoom';

export interface PdfPageProps {
  /** Of the file, in bytes. */
  size: number;
  read: ReadPart;
  onFail: (reason: string) => Promise<void>;
  /** How phones show the page. */
  dom?: DOMProps;
}

/** The pages of a PDF file, one below the other. On phones this is a page of its own in a web view. */
export default function PdfPage(props: PdfPageProps) {
  // On phones the host sends them again once the page is ready: no reason to begin anew.
  const [{ size, read, onFail }] = useState(props);
  const scroller = useRef<HTMLDivElement>(null);
  const pages = useRef<HTMLDivElement>(null);
  const [opened, setOpened] = useState<{ pdf: PDFDocumentProxy; shape: number }>();
  const [zoom, setZoom] = useState(1);
  const [shown, setShown] = useState(1);

  useEffect(() => {
    const { document, close } = openPdf(size, read);
    let isOpen = true;
    const open = async () => {
      const pdf = await document;
      // Pages of one manual are alike: none moves the others when it is first looked at.
      const shape = shapeOf(await pdf.getPage(1));
      if (isOpen) setOpened({ pdf, shape });
    };
    open().catch((error) => isOpen && void onFail(String(error)));
    return () => {
      isOpen = false;
      close();
    };
  }, [size, read, onFail]);

  useEffect(() => watchZoom(scroller.current!, pages.current!, setZoom), []);

  const countPage = () => {
    const { scrollTop, clientHeight } = scroller.current!;
    const sheets = Array.from(pages.current!.children) as HTMLElement[];
    const below = sheets.findIndex(({ offsetTop }) => offsetTop > scrollTop + clientHeight / 2);
    setShown(below < 0 ? sheets.length : below);
  };

  return (
    <div className="pdf">
      <style>{pageStyles}</style>
      <div ref={scroller} className="pdf-scroller" onScroll={countPage}>
        <div ref={pages} className="pdf-pages">
          {opened &&
            Array.from({ length: opened.pdf.numPages }, (_, index) => (
              <Sheet key={index} {...opened} number={index + 1} zoom={zoom} scroller={scroller} />
            ))}
        </div>
      </div>
      {opened && (
        <div className="pdf-count">
          {shown} / {opened.pdf.numPages}
        </div>
      )}
    </div>
  );
}
