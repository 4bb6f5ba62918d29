import {useLingui} from '@lingui/react/macro'
import type {ComponentProps, ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {GlassCircle} from '@/components/glass/buttons'
import {DoorMark} from '@/components/glass/DoorMark'
import {TopGround} from '@/components/grounds/grounds'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {TOP_DOOR_Y} from '@/state/shell/stories-flight/tray-metrics'

const CONTROL = 44
const BELOW = 9

export const useMoneyHeadHeight = () => useSafeAreaInsets().top + TOP_DOOR_Y + CONTROL + BELOW

interface Props {
  title: string
  testID?: string
  refreshControl?: ComponentProps<typeof Layout.Content>['refreshControl']
  children: ReactNode
}

/** The frame of the screens about money: the page runs up under a head that floats. */
export function MoneyShell({title, testID, refreshControl, children}: Props) {
  const {atoms} = useTheme()
  const height = useMoneyHeadHeight()
  const paddingBottom = useBottomBarOffset(24)
  return (
    <Layout.Screen testID={testID} noInsetTop style={atoms.bg}>
      <Layout.Content
        refreshControl={refreshControl}
        contentContainerStyle={{paddingTop: height + 4, paddingBottom}}
      >
        {children}
      </Layout.Content>
      <MoneyHead title={title} height={height} testID={testID && `${testID}-head`} />
    </Layout.Screen>
  )
}

/** The way back and the page's name, over what scrolls. */
export function MoneyHead({
  title,
  height,
  testID,
}: {
  title: string
  height: number
  testID?: string
}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {top} = useSafeAreaInsets()
  const goBack = useGoBack()
  return (
    <View testID={testID} style={[styles.head, {height}]}>
      <TopGround height={height} />
      <View style={[row, styles.row, {top: top + TOP_DOOR_Y}]}>
        <GlassCircle size={CONTROL} label={t`Back`} onPress={goBack}>
          <DoorMark face="back" />
        </GlassCircle>
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          style={[a.flex_1, a.text_xl, a.font_bold]}
        >
          {title}
        </Text>
      </View>
    </View>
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

const styles = StyleSheet.create({
  head: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 10,
    elevation: 10,
    pointerEvents: 'box-none',
  },
  row: {
    position: 'absolute',
    left: 12,
    right: 12,
    height: CONTROL,
    alignItems: 'center',
    gap: 10,
    pointerEvents: 'box-none',
  },
})
