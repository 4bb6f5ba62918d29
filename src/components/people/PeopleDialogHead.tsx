import type {ReactNode} from 'react'
import * as Dialog from '@/components/Dialog'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  title: string
  /** The list below begins under it. */
  onHeight: (height: number) => void
  /** The search field, and what stands below it. */
  children: ReactNode
}

/** The head of a dialog in which one searches for people. It lies over the top of their list. */
export const PeopleDialogHead = ({title, onHeight, children}: Props) => (
  <Dialog.FloatingHeader
    onHeight={onHeight}
    style={[a.flex_col, a.px_lg, a.pt_2xl, a.gap_md, {alignItems: 'stretch'}]}
  >
    <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.leading_tight]}>
      {title}
    </Text>
    {children}
  </Dialog.FloatingHeader>
)
