/*
 * Shows the error as a warning, and for each new `asked` object brings itself into view and hands
 * the error on to be announced.
 */
import {useEffect, useRef} from 'react'
import {type HostInstance, View} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useBringIntoView} from './GrowingScroll'

interface Props {
  error: string
  /** New each time somebody has to see it. */
  asked: object | undefined
}

/** Under a post that can't go out before its pictures or film are described. */
export function AltTextReminder({error, asked}: Props) {
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  const view = useRef<HostInstance>(null)
  const bringIntoView = useBringIntoView()
  // Objects are compared by identity, so a fresh one scrolls here again even if the error is the
  // same. While `asked` is undefined the reminder is shown but nothing scrolls.
  useEffect(() => {
    if (asked && view.current) bringIntoView(view.current)
  }, [asked, bringIntoView])
  // Without `asked` the error is held back. The object goes along as well, because the words alone
  // may not differ between two requests.
  useAnnounced(asked && error, asked)
  return (
    <View
      ref={view}
      role="alert"
      style={[row, a.gap_sm, a.mt_md, a.px_md, a.py_sm, a.rounded_md, atoms.bg_contrast_25]}
    >
      <Warning size="sm" fill={palette.negative_500} />
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, {color: palette.negative_500}]}>
        {error}
      </Text>
    </View>
  )
}
