/*
 * Adds page-wide style rules for stacked screens as a side effect of being imported; it exports
 * nothing.
 */
import {addPageStyle} from './page-style'

// The rules find their elements by test ids and by the text of inline styles, so a change to
// either silently switches them off. Without !important, the inline 'display: none' would win over
// the rule that keeps a covered screen's room.
addPageStyle(`
  /*
   * A screen under another keeps its room. Without any, its lists would lay out all their rows anew, once
   * as it is covered and again when one comes back.
   */
  [data-testid='screens'] > * > [aria-hidden='true'][style*='display: none'] {
    display: flex !important;
    content-visibility: hidden;
  }
  /* Until a screen has loaded, the one before it stays in sight. */
  [data-testid='screens'] > * > [aria-hidden='true']:has(+ * [data-testid='screenLoads']) {
    content-visibility: visible !important;
  }
  [data-testid='screens'] > * > :has([data-testid='screenLoads']) {
    visibility: hidden;
  }
  /* Nor may the layer of a sheet scroll to one that is still on its way. */
  div:has(> [aria-modal='true']),
  div:has(> [style*='contents'] > [aria-modal='true']) {
    overflow: clip !important;
  }
  /* Nor the seats to one that stands aside. */
  [style='flex-direction: column;'] > div:has([data-testid='screens']) {
    overflow: clip !important;
  }
`)
