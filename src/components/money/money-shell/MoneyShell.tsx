import type {ComponentProps, ReactNode} from 'react'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {SettingsHead, useSettingsHeadHeight} from '@/components/settings/settings-kit'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

// The screens about money have the head of the settings.
export const MoneyHead = SettingsHead
export const useMoneyHeadHeight = useSettingsHeadHeight

interface Props {
  title: string
  testID?: string
  refreshControl?: ComponentProps<typeof Layout.KeyboardAwareContent>['refreshControl']
  /** Something is written in it: that stays above the keyboard. */
  hasFields?: boolean
  children: ReactNode
}

/** The frame of the screens about money: the page runs up under a head that floats. */
export function MoneyShell({title, testID, refreshControl, hasFields = false, children}: Props) {
  const {atoms} = useTheme()
  const height = useMoneyHeadHeight()
  const paddingBottom = useBottomBarOffset(24)
  const Content = hasFields ? Layout.KeyboardAwareContent : Layout.Content
  return (
    <Layout.Screen testID={testID} noInsetTop style={atoms.bg}>
      <MoneyHead title={title} height={height} testID={testID} />
      <Content
        refreshControl={refreshControl}
        contentContainerStyle={{paddingTop: height + 4, paddingBottom}}
      >
        {children}
      </Content>
    </Layout.Screen>
  )
}

/** A small note between figures. */
export function MoneyNoteText({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  const {textStart} = useReading()
  return (
    <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>
      {children}
    </Text>
  )
}
