/*
 * Shows the progress of a build: a loader with a heading, and below it one row for each section
 * type received so far. The parent passes a growing list, and each added row fades in while the
 * page scrolls down to it. The heading sits in a polite live region, so screen readers hear when
 * it changes from building to arriving.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {type ScrollViewInstance, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useRow} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {SectionTile} from '@/components/web-store/builder/SectionTile'
import {nameOfSection} from '@/lib/web-store/words'

interface Props {
  /**
   * In the order in which they appear. The same type may occur more than once.
   */
  types: readonly string[]
  /** The store is there, and its sections come now. */
  isKnown: boolean
}

/** The store while it is built: first the star alone, then its sections one after the other. */
export function Appearing({types, isKnown}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  const row = useRow()
  const page = useRef<ScrollViewInstance>(null)
  const count = types.length
  // Depends on the count alone, so a render for another reason doesn't pull the page down while
  // somebody scrolls. With no sections yet, the page stays at the top.
  useEffect(() => {
    if (count) page.current?.scrollToEnd({animated: true})
  }, [count])
  // Rows are keyed by index because a type can repeat. As long as the list grows at its end, rows
  // already shown stay mounted and just the new one plays its entrance. The cast on the ref merely
  // quiets the type check; at run time the same ref object is passed.
  return (
    <Layout.Content
      ref={page as never}
      contentContainerStyle={[a.px_lg, a.gap_sm, {paddingTop: 40, paddingBottom: 40}]}
    >
      <View
        accessibilityLiveRegion="polite"
        style={[a.align_center, a.gap_md, {paddingBottom: 24}]}
      >
        <Loader size={56} />
        <Text accessibilityRole="header" style={[a.text_xl, a.font_bold, a.text_center]}>
          {isKnown ? t`Here it comes` : t`Your web store is being built`}
        </Text>
        {!isKnown && (
          <Text
            style={[
              a.text_md,
              a.leading_snug,
              a.text_center,
              atoms.text_contrast_medium,
              {maxWidth: 300},
            ]}
          >
            {t`This takes up to a minute. If you leave, you will find it among your looks.`}
          </Text>
        )}
      </View>
      {types.map((type, index) => (
        <Animated.View
          key={index}
          testID={`built-${type}`}
          entering={FadeInDown.duration(200)}
          style={[row, a.align_center, a.gap_md, a.p_md, a.rounded_lg, atoms.bg_contrast_25]}
        >
          <SectionTile type={type} />
          <Text style={[a.flex_1, a.text_md, a.font_semi_bold]}>
            {nameOfSection(words => i18n._(words), type)}
          </Text>
          <Check size="md" fill={success} />
        </Animated.View>
      ))}
    </Layout.Content>
  )
}
