import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {GoBackButton} from '@/components/Button/GoBackButton'
import {TitleGround} from '@/components/grounds/grounds'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import * as Layout from '@/components/Layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTextScale, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {TOP_DOOR_Y} from '@/state/stories/stories-flight/tray-metrics'

export {Surface as SettingsGroup} from '@/components/studio-kit/Surface'
export {SettingsChoice, SettingsRow, SettingsToggleRow} from './rows'

export const SETTINGS_CIRCLE = 44
export const SETTINGS_HEAD_ROW = TOP_DOOR_Y + SETTINGS_CIRCLE + 9
/** What rests under the head begins so far below it, clear of its ground. */
const ABOVE_CONTENT = 8

/** Two lines of a title, which grows no further than in any head. */
const TITLE = 40

export const useSettingsHeadHeight = () =>
  useSafeAreaInsets().top + Math.max(SETTINGS_HEAD_ROW, TITLE * useTextScale(MOST_SCALE))

interface Props {
  title: string
  testID: string
  children?: ReactNode
  /** Without it the children place themselves under the head. */
  scroll?: boolean
  /** At the end of the head. */
  trailing?: ReactNode
  /** Over everything, the head included. */
  outside?: ReactNode
}

/** The frame of every page of settings: what scrolls runs up under a head that floats. */
export function MirvakSettingsScreen({
  title,
  testID,
  children,
  scroll = true,
  trailing,
  outside,
}: Props) {
  const {atoms} = useTheme()
  const height = useSettingsHeadHeight()
  const paddingBottom = useBottomBarOffset(a.pb_5xl.paddingBottom)
  return (
    <Layout.Screen noInsetTop testID={testID} style={atoms.bg}>
      <SettingsHead title={title} testID={testID} height={height} trailing={trailing} />
      {scroll ? (
        <Layout.Content
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentContainerStyle={[
            a.px_lg,
            a.gap_xl,
            {paddingTop: height + ABOVE_CONTENT, paddingBottom},
          ]}
        >
          {children}
        </Layout.Content>
      ) : (
        children
      )}
      {outside}
    </Layout.Screen>
  )
}

interface HeadProps extends Pick<Props, 'title' | 'trailing'> {
  testID?: string
  height: number
}

/** The way back and the page's name, over what scrolls. It comes first, as it is read. */
export function SettingsHead({title, testID, height, trailing}: HeadProps) {
  const {t} = useLingui()
  const {row, marginStart, marginEnd} = useReading()
  const {top} = useSafeAreaInsets()
  const goBack = useGoBack()
  return (
    <View style={[styles.head, {height}]}>
      <TitleGround height={height + ABOVE_CONTENT} />
      <View style={[row, styles.row, {height, paddingTop: top}]}>
        <GoBackButton
          label={t`Back`}
          testID={testID && `${testID}BackBtn`}
          onPress={goBack}
          style={[styles.circle, a.bg_transparent, marginStart(-ASIDE), marginEnd(ASIDE - 4)]}
        />
        <Layout.Header.Content>
          <Layout.Header.TitleText>{title}</Layout.Header.TitleText>
        </Layout.Header.Content>
        {trailing}
      </View>
    </View>
  )
}

/** A note under rows. */
export function SettingsNoteText({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  const {textStart} = useReading()
  return (
    <Text style={[a.text_sm, a.leading_snug, a.px_md, textStart, atoms.text_contrast_medium]}>
      {children}
    </Text>
  )
}

/** By so much arrow and title stand where they do in every other head. */
const ASIDE = 7

const styles = StyleSheet.create({
  circle: {width: SETTINGS_CIRCLE, height: SETTINGS_CIRCLE},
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
    alignItems: 'center',
    gap: 10,
    pointerEvents: 'box-none',
  },
})
