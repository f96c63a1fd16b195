import type { PDFDocumentProxy, PDFPageProxy, RenderTask } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { useEffect, useRef, useState, type RefObject } from 'react';

/** Pixels of a page, 32 MB: small phones hold a few such pages, and at the largest zoom the text is still readable. */
const LARGEST_AREA = 2 ** 23;

/** A page's width by its height. */
export function shapeOf(page: PDFPageProxy) {
  const { width, height } = page.getViewport({ scale: 1 });
  return width / height;
}

interface SheetProps {
  pdf: PDFDocumentProxy;
  /** Until it has been looked at. */
  shape: number;
  number: number;
  zoom: number;
  scroller: RefObject<HTMLDivElement | null>;
}

/** Puts a drawing in the former one's place, whose memory the system would otherwise take back when it finds the time. */
function show(place: HTMLElement, ...drawing: HTMLCanvasElement[]) {
  const former = place.querySelector('canvas');
  place.replaceChildren(...drawing);
  if (former) Object.assign(former, { width: 0, height: 0 });
}

/** One page, drawn while it is in view or next to it. */
export function Sheet({ pdf, shape: usual, number, zoom, scroller }: SheetProps) {
  const place = useRef<HTMLDivElement>(null);
  const [isNear, setNear] = useState(false);
  const [shape, setShape] = useState(usual);

  useEffect(() => {
    const observer = new IntersectionObserver(([entry]) => setNear(entry.isIntersecting), {
      root: scroller.current,
      rootMargin: '100% 0%',
    });
    observer.observe(place.current!);
    return () => observer.disconnect();
  }, [scroller]);

  useEffect(() => {
    if (!isNear) return;
    const sheet = place.current!;
    return () => {
      show(sheet);
      // The reader keeps a page's pictures too.
      pdf.getPage(number).then(
        (page) => page.cleanup(),
        () => {},
      );
    };
  }, [pdf, number, isNear]);

  useEffect(() => {
    if (!isNear) return;
    let drawing: RenderTask | undefined;
    let isWanted = true;

    const draw = async () => {
      const page = await pdf.getPage(number);
      const { width, height } = page.getViewport({ scale: 1 });
      const fine = (place.current!.clientWidth * devicePixelRatio) / width;
      const scale = Math.min(fine, Math.sqrt(LARGEST_AREA / (width * height)));
      const viewport = page.getViewport({ scale });
      const canvas = document.createElement('canvas');
      Object.assign(canvas, { width: Math.floor(viewport.width), height: Math.floor(viewport.height) });
      if (!isWanted) return;
      setShape(shapeOf(page));
      drawing = page.render({ canvas, viewport });
      await drawing.promise;
      // The former one stays until its sharper successor is there.
      if (!isWanted) return;
      show(place.current!, canvas);
      const { items } = await page.getTextContent();
      canvas.setAttribute('role', 'img');
      canvas.setAttribute('aria-label', items.map((item) => ('str' in item ? item.str : '')).join(''));
    };
    // A page that can't be drawn stays white between the others.
    draw().catch(() => {});
    return () => {
      isWanted = false;
      drawing?.cancel();
    };
  }, [pdf, number, isNear, zoom]);

  return <div ref={place} className="pdf-sheet" style={{ aspectRatio: String(shape) }} />;
}
