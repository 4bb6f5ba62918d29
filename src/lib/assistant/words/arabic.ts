/** Vowel signs, and the stroke that only makes a word longer. */
const MARKS = /[\u064B-\u065F\u0670\u0640]/g

/** Arabic words as people type them in a hurry: one alif, no vowel signs, simple endings. */
export const normalizeArabic = (text: string) =>
  text
    .replace(MARKS, '')
    .replace(/[أإآٱ]/g, 'ا')
    .replace(/ى/g, 'ي')
    .replace(/ة/g, 'ه')
    .replace(/ؤ/g, 'و')
    .replace(/ئ/g, 'ي')
