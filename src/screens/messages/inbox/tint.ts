import {createContext, useContext} from 'react'
import {transparentifyColor, useTheme} from '@/components/theme'

const ALPHA = {faint: 0.06, strong: 0.1}

/** A ground a little nearer to the text's colour, on whatever lies behind it. */
export function useTint(strength: keyof typeof ALPHA) {
  const {color} = useTheme().atoms.text
  return {backgroundColor: transparentifyColor(color, ALPHA[strength])}
}

const Ground = createContext<string | undefined>(undefined)
Ground.displayName = 'ChatsGroundContext'

/** For pages whose ground is not the theme's. */
export const GroundProvider = Ground.Provider

/** What lies behind the rows. */
export function useGround(): string {
  const {backgroundColor} = useTheme().atoms.bg
  return useContext(Ground) ?? backgroundColor
}
