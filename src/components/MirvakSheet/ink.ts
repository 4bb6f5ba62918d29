import {createContext, useContext} from 'react'
import {ACCENT, useTheme} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'

/** "dusk" is the warm dark of the game rooms, whatever the app's theme. */
export type SheetTone = 'plain' | 'dusk'

export const DEFAULT_TONE: SheetTone = IS_GAMES_APP ? 'dusk' : 'plain'

/** The dusk ground as its channels, for gradients. */
export const DUSK_TINT = '32,29,27'

/** The tone of the sheet around, published in the dusk tone only. */
export const ToneContext = createContext<SheetTone | undefined>(undefined)
ToneContext.displayName = 'SheetTone'

export interface SheetInk {
  ink: string
  quiet: string
  rule: string
  ground: string
  button: string
  buttonInk: string
  on: string
  mark: string
}

const dusk: SheetInk = {
  ink: '#F7F3EE',
  quiet: '#B9B0A6',
  rule: '#3A3532',
  ground: '#201D1B',
  button: '#35302D',
  buttonInk: '#F7F3EE',
  on: ACCENT,
  mark: '#DAD2C8',
}

export const SHEET_INKS: Record<'light' | 'dim' | 'dark', Record<SheetTone, SheetInk>> = {
  light: {
    plain: {
      ink: '#0B0D11',
      quiet: '#5A626E',
      rule: '#E3E6EB',
      ground: '#FFFFFF',
      button: '#EFF1F4',
      buttonInk: '#0B0D11',
      on: ACCENT,
      mark: '#282D35',
    },
    dusk,
  },
  dim: {
    plain: {
      ink: '#F2F5F8',
      quiet: '#A7B1BE',
      rule: '#323B48',
      ground: '#1E252E',
      button: '#2F3845',
      buttonInk: '#F2F5F8',
      on: ACCENT,
      mark: '#DBE0E6',
    },
    dusk,
  },
  dark: {
    plain: {
      ink: '#F4F5F7',
      quiet: '#A3AAB4',
      rule: '#2A2D32',
      ground: '#141619',
      button: '#26292E',
      buttonInk: '#F4F5F7',
      on: ACCENT,
      mark: '#DADEE3',
    },
    dusk,
  },
}

/** The colours that everything in a sheet is drawn with. */
export function useSheetInk(tone?: SheetTone): SheetInk {
  const {name} = useTheme()
  const around = useContext(ToneContext)
  return SHEET_INKS[name][tone ?? around ?? 'plain']
}
