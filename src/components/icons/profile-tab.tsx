import type {ReactNode} from 'react'
import {View} from 'react-native'
import type {Theme} from '@/components/theme'

/** Side of the box that every icon of the profile's tabs stands in. */
export const PROFILE_TAB_ICON_SIZE = 24

export interface ProfileTabIconProps {
  size?: number
  active?: boolean
}

/** How much of its view box a glyph fills, by the box's edge. */
const FILLED: Record<number, number> = {20: 0.85, 24: 0.83, 28: 0.72}

/** The size at which a glyph fills the box as one of the reference grid would. */
export const profileTabIconSize = (viewBox: number, size = PROFILE_TAB_ICON_SIZE) =>
  Math.round((size * 0.85) / (FILLED[viewBox] ?? 0.85))

export const profileTabIconColor = ({atoms}: Theme, active?: boolean) =>
  (active ? atoms.text : atoms.text_contrast_medium).color

export const profileTabIconStyle = (theme: Theme, active?: boolean) => ({
  color: profileTabIconColor(theme, active),
})

interface BoxProps {
  size?: number
  children: ReactNode
}

export const ProfileTabIconBox = ({size = PROFILE_TAB_ICON_SIZE, children}: BoxProps) => (
  <View style={{width: size, height: size, alignItems: 'center', justifyContent: 'center'}}>
    {children}
  </View>
)
