/*
 * Holds the styles of the PDF page as one string with the app's colours filled in; PdfPage puts it
 * in a style element, and its selectors match the class names there and in Sheet.
 */
import { colors } from '@/core/colors';

/**
 * touch-action leaves panning to the browser but not pinching.
 */
export const pageStyles = `
.pdf { position: absolute; inset: 0; background: ${colors.page}; font: 12px/1 system-ui, sans-serif; }
.pdf-scroller { position: absolute; inset: 0; overflow: auto; touch-action: pan-x pan-y; }
/* A mouse needs them to move an enlarged page sideways. */
@media (pointer: coarse) {
  .pdf-scroller { scrollbar-width: none; }
  .pdf-scroller::-webkit-scrollbar { display: none; }
}
.pdf-pages { width: 100%; }
/* Gaps in parts of the width: so the whole grows evenly. */
.pdf-sheet { width: 100%; margin-bottom: 2%; background: ${colors.white}; }
.pdf-sheet canvas { display: block; width: 100%; height: 100%; }
.pdf-count { position: absolute; right: 12px; bottom: 16px; padding: 6px 10px; border-radius: 12px;
  color: ${colors.white}; background: rgba(5, 22, 31, .55); pointer-events: none; font-variant-numeric: tabular-nums; }`;
