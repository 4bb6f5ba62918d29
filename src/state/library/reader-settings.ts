/*
 * Keeps the look of the reader on the device, and gives it out in values that are on offer. What
 * was stored is checked field by field against `CHOICES`, and a field that fails falls back to
 * `AT_FIRST` without touching the others. Both the hook and `changeReaderSettings` start from
 * settings checked in this way. 'auto' is stored as it is, and becomes light or dark only in
 * `readerThemeOf`.
 */
import {need, number, row, some, text} from '@/atproto/lexicon/read'
import {device, useStorage} from '@/storage'

/** Paper and ink. "auto" is none of them: it follows the app. */
export const READER_THEMES = {
  light: {bg: '#FAF8F5', ink: '#1F1C18', muted: '#6B655C', line: '#ECE7DF'},
  sepia: {bg: '#F4ECD8', ink: '#43341F', muted: '#75623F', line: '#E4D8BC'},
  dark: {bg: '#1A1A1F', ink: '#E6E3DD', muted: '#9C9AA3', line: '#2C2C34'},
}

type ReaderThemeName = keyof typeof READER_THEMES

export const TEXT_SIZES = [15, 17, 19, 21, 23, 25, 27]
export const LINE_HEIGHTS = [1.4, 1.6, 1.8]

export interface ReaderSettings {
  size: number
  /** In parts of the size. */
  lineHeight: number
  face: 'serif' | 'plain'
  theme: ReaderThemeName | 'auto'
}

const readReaderSettings = row<ReaderSettings>({
  size: need(number),
  lineHeight: need(number),
  face: need(text),
  theme: need(text),
})

const AT_FIRST: ReaderSettings = {size: 19, lineHeight: 1.6, face: 'serif', theme: 'auto'}

/**
 * A size or theme that is missing here is never given out, even if it was stored.
 */
const CHOICES: {[Name in keyof ReaderSettings]: readonly ReaderSettings[Name][]} = {
  size: TEXT_SIZES,
  lineHeight: LINE_HEIGHTS,
  face: ['serif', 'plain'],
  theme: ['auto', 'light', 'sepia', 'dark'],
}

/** One choice for everybody at this phone. */
const PATH = ['reader']

/** What another version of the app kept may be on offer no more. */
function soundSettings(kept: Partial<ReaderSettings> | undefined): ReaderSettings {
  const choose = <Name extends keyof ReaderSettings>(name: Name) => {
    const value = kept?.[name] as ReaderSettings[Name]
    // A kept size of 18 is not in `TEXT_SIZES` and becomes 19, while a kept 'sepia' stays. Nothing
    // kept gives the first settings.
    return CHOICES[name].includes(value) ? value : AT_FIRST[name]
  }
  return {
    size: choose('size'),
    lineHeight: choose('lineHeight'),
    face: choose('face'),
    theme: choose('theme'),
  }
}

const readKept = some(readReaderSettings)

export const useReaderSettings = () => soundSettings(useStorage(device, PATH, readKept)[0])

/**
 * Writes all four fields, so changing one keeps the other three.
 */
export const changeReaderSettings = (change: Partial<ReaderSettings>) =>
  device.set(PATH, {...soundSettings(device.get(PATH, readKept)), ...change})

export const readerThemeOf = (theme: ReaderSettings['theme'], isDark: boolean): ReaderThemeName =>
  theme === 'auto' ? (isDark ? 'dark' : 'light') : theme
