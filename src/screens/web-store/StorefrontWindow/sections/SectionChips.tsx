/*
 * Shows the sections of a page as a row of chips that scrolls sideways, and hands a tapped one to
 * `onEdit` along with its index. Before the row come two other outcomes: an error with a retry,
 * and a sentence for a page without sections. While the sections are loading, the row itself is
 * shown with grey blocks in it, as high as the chips, so its height stays the same when they
 * arrive.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {Pressable, ScrollView, View, type ViewStyle} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Text} from '@/components/Text/Text'
import {atoms as a, transparentifyColor, useTheme} from '@/components/theme'
import {SectionIcon} from '@/components/web-store/builder/SectionIcon'
import type {Section} from '@/lib/web-store/kinds'
import {nameOfSection} from '@/lib/web-store/words'
import type {OpenSection} from './place'

interface Props {
  /**
   * Undefined as long as none have been loaded; an empty list means that the page has none.
   */
  sections: readonly Section[] | undefined
  hasFailed: boolean
  onRetry: () => void
  onEdit: (open: OpenSection) => void
}

const HEIGHT = 44
/**
 * The greatest width makes a long name shrink and end in an ellipsis, so one chip can't fill the
 * row.
 */
const CHIP: ViewStyle = {...a.align_center, ...a.gap_sm, ...a.px_md, height: HEIGHT, maxWidth: 220}

/** More of them lie beyond. */
const FADE: ViewStyle = {top: 0, bottom: 0, width: 20}

/** The parts of the page, from its top on. A tap opens the editor of one. */
export function SectionChips({sections, hasFailed, onRetry, onEdit}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const ground = useQuietGround()
  // A row that scrolls sideways is mirrored as a whole, and each of its pieces back.
  const {mirror, row, atEnd, either} = useReading()
  const solid = atoms.bg.backgroundColor
  // The same colour with no opacity, so the fade changes only in how much it covers and doesn't
  // pass through another tint.
  const clear = transparentifyColor(solid, 0)
  // Only when there is nothing to show: if loading fails while sections are at hand, the chips
  // stay.
  if (!sections && hasFailed) {
    return (
      // "Style" stands beside it.
      <View style={a.flex_1}>
        <LoadError
          variant="row"
          sentence={t`The sections could not be loaded.`}
          onRetry={onRetry}
        />
      </View>
    )
  }
  // While loading, `sections` is undefined and the comparison is false, so it goes on to the row
  // with its blocks.
  if (sections?.length === 0) {
    return (
      <Text style={[a.flex_1, a.px_lg, a.py_md, a.text_sm, atoms.text_contrast_medium]}>
        {t`This page has no sections yet.`}
      </Text>
    )
  }
  // The fade lies beside the ScrollView and not in it, so it keeps its place while the chips move.
  // It takes no touches: a chip under it can still be tapped.
  return (
    <View style={a.flex_1}>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        accessibilityLabel={t`Sections of the page`}
        showsHorizontalScrollIndicator={false}
        style={mirror}
        contentContainerStyle={[a.gap_sm, a.px_lg]}
      >
        {!sections &&
          [92, 124, 76].map(width => (
            <LoadingPlaceholder key={width} width={width} height={HEIGHT} style={a.rounded_md} />
          ))}
        {sections?.map((section, index) => {
          // Bound, because the method is handed over by itself and would otherwise lose its
          // `this`.
          const name = nameOfSection(i18n._.bind(i18n), section.type)
          // The index keeps the keys of two sections of one type apart, such as "1 text" and "2
          // text". It also goes to `onEdit` with the section as it is now, and placeOf looks there
          // first when the page has changed since.
          return (
            <Pressable
              key={`${index} ${section.type}`}
              testID={`section-${index}`}
              role="button"
              accessibilityLabel={section.hidden ? t`${name}, hidden` : name}
              accessibilityHint={t`Edits this section`}
              onPress={() => onEdit({index, section})}
              style={({pressed}) => [
                row,
                CHIP,
                a.rounded_md,
                ground,
                mirror,
                {opacity: pressed ? 0.6 : section.hidden ? 0.45 : 1},
              ]}
            >
              <SectionIcon type={section.type} size={18} fill={atoms.text_contrast_medium.color} />
              <Text numberOfLines={1} style={[a.flex_shrink, a.text_sm, a.font_semi_bold]}>
                {name}
              </Text>
            </Pressable>
          )
        })}
      </ScrollView>
      <LinearGradient
        colors={either([clear, solid], [solid, clear])}
        start={{x: 0, y: 0}}
        end={{x: 1, y: 0}}
        style={[a.absolute, a.pointer_events_none, FADE, atEnd(0)]}
      />
    </View>
  )
}
