/*
 * Adds page-wide style rules for texts and fields, and carries the reader's text size from
 * `preview.textSize` into the page. The size lands on the root element as `--letters`, which the
 * style from `grownUpTo` caps: at a size of 2 and a most of 1.5, min(200%, 150%) gives 150%.
 */
import {Dimensions, type ScaledSize, type TextStyle} from 'react-native'
import {addPageStyle} from './page-style'
import {preview} from './preview'

addPageStyle(`
  /* Piled-up marks would reach over the posts around it. Of a text that is cut there is no more to see. */
  :where([dir='auto']:not([style*='line-clamp'], textarea, input)) {
    overflow: clip;
    overflow-clip-margin: 6px;
  }
  /* An empty field reads left to right, so its hint follows its own first word. */
  ::placeholder {
    unicode-bidi: plaintext;
  }
  /* A field of several lines is as high as its text. */
  textarea:not([rows]) {
    field-sizing: content;
  }
`)

/** For a text that grows no further than so many times with the reader's text size. */
export const grownUpTo = (most: number) =>
  ({textSizeAdjust: `min(var(--letters, 100%), ${100 * most}%)`}) as TextStyle

// The measured window is changed in place, so whoever reads the same object afterwards finds the
// reader's size in it.
Dimensions.addEventListener('change', ({window}: {window: ScaledSize}) => {
  window.fontScale = preview.textSize.get()
})
preview.textSize.subscribe(size => {
  const {style} = document.documentElement
  style.setProperty('text-size-adjust', `${100 * size}%`)
  style.setProperty('--letters', `${100 * size}%`)
  // It measures the window anew.
  window.visualViewport?.dispatchEvent(new Event('resize'))
})
