import {LinearGradient} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {STAGE_CIRCLE} from '@/components/island/StageHead'
import {useRow} from '@/components/kit/row'
import {MOST_SCALE} from '@/components/kit/tokens'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {Text} from '@/components/Text/Text'
import {atoms as a, transparentifyColor, useTheme} from '@/components/theme'

/** Where the circle in the hub's corner stands, and what the heads of its pages leave free for it. */
export const HUB_CORNER = 12
const HEAD_H = STAGE_CIRCLE + 2 * HUB_CORNER

export const usePageHeadSpace = () => HEAD_H

/** Keeps a page's content clear of its head. */
export const PageHeadSpace = () => <View style={{height: HEAD_H}} />

interface Props {
  title: string
  /** Whom the page is about. */
  who?: string
  /** An action across from the corner circle. */
  end?: ReactNode
}

/** Lies over the top of a hub page: draw it after the page's list. What scrolls fades out under it. */
export function PageHead({title, who, end}: Props) {
  const {name, atoms} = useTheme()
  const {ground} = SHEET_INKS[name].plain
  return (
    <View style={[styles.head, useRow()]}>
      <LinearGradient
        colors={[ground, ground, transparentifyColor(ground, 0)]}
        locations={[0, 0.72, 1]}
        style={[a.absolute, a.inset_0, a.pointer_events_none, {bottom: -12}]}
      />
      <View style={styles.corner} />
      <View style={a.flex_1}>
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          maxFontSizeMultiplier={MOST_SCALE}
          style={[styles.title, a.text_center]}
        >
          {title}
        </Text>
        {who && (
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[a.text_sm, a.text_center, a.leading_tight, atoms.text_contrast_medium]}
          >
            {who}
          </Text>
        )}
      </View>
      <View style={styles.corner}>{end}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  head: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    height: HEAD_H,
    pointerEvents: 'box-none',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: HUB_CORNER,
  },
  corner: {minWidth: STAGE_CIRCLE, alignItems: 'center'},
  title: {fontSize: 18, lineHeight: 23, fontWeight: '700', letterSpacing: -0.3},
})
