import {addPageStyle} from './page-style'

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
