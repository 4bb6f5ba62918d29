import {createContext, useContext} from 'react'
import type {TextStyle} from 'react-native'
import {atoms as a} from '@/components/theme'

interface PostControlState {
  /** The larger variant, under a thread's main post. */
  big?: boolean
  /** The control is on, such as the heart of a liked post. */
  active?: boolean
  color?: Pick<TextStyle, 'color'>
}

export const PostControlContext = createContext<PostControlState>({})
PostControlContext.displayName = 'PostControlContext'

export function usePostControlTextStyle(ownBig?: boolean): TextStyle {
  const {big = ownBig, active, color} = useContext(PostControlContext)
  return {
    ...color,
    ...(big ? a.text_md : a.text_sm),
    ...(active ? a.font_semi_bold : a.font_medium),
    ...a.tabular,
    userSelect: 'none',
  }
}
