/*
 * Draws a button that names how many replies are left and asks for them when pressed. The press
 * goes through useOnce, whose isBusy disables the button and swaps its words for a loader;
 * afterwards the words are back, unless the list has put replies in their place.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import {useIslandPress} from '@/components/island/press'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ReadMoreItem as Item} from '@/state/posts/queries/thread/types'
import {indentOf} from './indent'

/**
 * Padding on top of the indent of the depth: at depth 3 the words start 56 + 38 = 94 in.
 */
const INSET = 38

interface Props {
  item: Item
  /** Tells by itself when it fails: the row can then be pressed again. */
  onReveal: (item: Item) => Promise<void>
}

/** Stands for the replies to a comment that were not loaded, until it is pressed. */
export function ReadMoreItem({item, onReveal}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const reading = useReading()
  const press = useIslandPress()
  const {isBusy, once} = useOnce()
  const {moreReplies} = item
  // Reads "Show one more reply" for 1 and "Show 3 more replies" for 3. It is the accessibility
  // label too, so the button keeps its name while the loader hides the words.
  const label = t`${plural(moreReplies, {one: 'Show one more reply', other: 'Show # more replies'})}`
  const start = indentOf(item.depth)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={isBusy}
      hitSlop={HITSLOP_10}
      {...press(() => once(() => onReveal(item)))}
      style={[
        reading.row,
        a.align_center,
        a.gap_xs,
        a.py_sm,
        reading.marginStart(start),
        reading.paddingStart(INSET),
      ]}
    >
      {isBusy ? (
        <Loader size="sm" fill={palette.primary_500} />
      ) : (
        <>
          <Text style={[a.text_xs, a.font_bold, {color: palette.primary_500}]}>{label}</Text>
          <Chevron width={12} fill={palette.primary_500} style={reading.mirror} />
        </>
      )}
    </Pressable>
  )
}
