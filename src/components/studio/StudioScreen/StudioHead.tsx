import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {atoms as a} from '@/components/theme'
import {useIsHosted} from './StudioScreen'

interface Props {
  title: string
  /** What the list can be narrowed to. */
  pills?: ReactNode
  buttons?: ReactNode
  /** While there is one, it stands in the place of the title and the buttons. */
  search?: ReactNode
}

/** The head of a seller's list. Inside the studio, which has a title of its own, it is one row. */
export function StudioHead({title, pills, buttons, search}: Props) {
  const row = useRow()
  const isHosted = useIsHosted()
  const tools = buttons && <View style={row}>{buttons}</View>
  if (isHosted) {
    if (search) {
      return (
        <>
          <View style={[row, a.align_center, a.px_lg, a.py_xs]}>{search}</View>
          {pills}
        </>
      )
    }
    return (
      <View style={[row, a.align_center, a.gap_xs]}>
        <View style={a.flex_1}>{pills}</View>
        {tools && <View style={a.px_sm}>{tools}</View>}
      </View>
    )
  }
  return (
    <>
      <Layout.Header.Outer noBottomBorder>
        {search ?? (
          <>
            <Layout.Header.BackButton />
            <Layout.Header.Content>
              <Layout.Header.TitleText>{title}</Layout.Header.TitleText>
            </Layout.Header.Content>
            {tools}
          </>
        )}
      </Layout.Header.Outer>
      {pills}
    </>
  )
}

interface ButtonProps {
  icon: IconComponent
  label: string
  hint?: string
  testID?: string
  onPress: () => void
}

export const HeadButton = ({icon, label, hint = '', testID, onPress}: ButtonProps) => (
  <Button
    testID={testID}
    label={label}
    accessibilityHint={hint}
    size="small"
    variant="ghost"
    color="secondary"
    shape="round"
    // They stand side by side.
    hitSlop={{top: 6, bottom: 6}}
    onPress={onPress}
  >
    <ButtonIcon icon={icon} size="lg" />
  </Button>
)
