const LATIN =
  'U+0000-00FF, U+0131, U+0152-0153, U+02C6, U+02DA, U+02DC, U+2000-206F, U+20AC, U+2122'
const ARABIC =
  'U+0600-06FF, U+0750-077F, U+08A0-08FF, U+200C-200F, U+FB50-FDFF, U+FE70-FEFF, U+204F, U+2E41'

/** Each family that a look can name, with a file for either script. */
const FAMILIES: [family: string, latin: string, arabic: string][] = [
  ['Inter', 'inter', 'vazirmatn'],
  ['Playfair Display', 'playfair-display', 'noto-naskh-arabic'],
  ['Plus Jakarta Sans', 'plus-jakarta-sans', 'vazirmatn'],
  ['Cormorant Garamond', 'cormorant-garamond', 'noto-naskh-arabic'],
]

/**
 * Files shared by families count once: four pairs make six names.
 */
export const FONT_FILES = new Set(FAMILIES.flatMap(([, latin, arabic]) => [latin, arabic]))

/** Drawn smaller than the others at the same size. */
const SMALL: Record<string, number> = {'cormorant-garamond': 118}

/**
 * One file covers the weights 200 to 900. A file not listed in `SMALL` keeps 100%, so Cormorant
 * Garamond grows to 118% in its Latin letters but not in its Arabic ones.
 */
const face = (family: string, file: string, range: string, folder: string) =>
  `@font-face{font-family:'${family}';src:url(${folder}/${file}.woff2) format('woff2');font-weight:200 900;font-display:swap;size-adjust:${SMALL[file] ?? 100}%;unicode-range:${range}}`

export const fontFaces = (folder: string) =>
  FAMILIES.flatMap(([family, latin, arabic]) => [
    face(family, latin, LATIN, folder),
    face(family, arabic, ARABIC, folder),
  ]).join('\n')
