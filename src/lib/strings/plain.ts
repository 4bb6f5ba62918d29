/**
 * A text as a search compares it: without accents and capitals, and with the letters that Arabic
 * keyboards write in several ways made one.
 */
export const plainText = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f\u064b-\u0655]/g, '')
    .replace(/ة/g, 'ه')
    .replace(/ى/g, 'ي')
    .replace(/[’']/g, ' ')
    .toLowerCase()
    .trim()
