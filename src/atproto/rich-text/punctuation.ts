/** What may stand around a word without belonging to it, Arabic and East Asian marks included. */
export const PUNCTUATION =
  '!"#%&\'()*,\\-./:;?@[\\]_{}¡§«¶·»¿՚-՟،؍؛-؟٪-٭۔।॥\u2010-\u2027\u2030-\u205e、-〃〈-】〔-〟﴾﴿！-＃％-＊，-／：；？＠［-］＿｛｝｟-･'

/** White space, and characters that take no room but are none of it. */
export const INVISIBLE = '\u00ad\u034f\u061c\u200b-\u200f\u202a-\u202e\u2060-\u206f\ufeff'

const punctuation = new RegExp(`[${PUNCTUATION}${INVISIBLE}\\s]`)

export function isPunctuationOrSpace(character: string) {
  return punctuation.test(character)
}
