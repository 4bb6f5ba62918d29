import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {SHEET, SheetButton, SheetNoteText, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {PlusPageProps} from './PlusPage'

export function Lead({children, isQuiet = false}: {children: string; isQuiet?: boolean}) {
  const {ink, quiet} = useSheetInk()
  return (
    <Text
      emoji
      selectable
      style={[styles.lead, a.leading_snug, useReading().textStart, {color: isQuiet ? quiet : ink}]}
    >
      {children}
    </Text>
  )
}

interface WaitingProps {
  error: unknown
  retry: () => void
}

/** What stands in the place of something that has yet to be loaded. */
export function Waiting({error, retry}: WaitingProps) {
  const {t} = useLingui()
  // `error` alone tells the two states apart: any falsy value counts as still loading. The caller
  // must stop drawing this once its data is there.
  if (!error) {
    return (
      <View style={[a.align_center, {paddingVertical: 32}]}>
        <Loader size="xl" />
      </View>
    )
  }
  return (
    <View style={a.gap_md}>
      <SheetNoteText>{cleanError(error)}</SheetNoteText>
      <SheetButton label={t`Try again`} onPress={retry} />
    </View>
  )
}

/** Goes back from a page once its work is done, or does `act`, unless the user has left it already. */
export function useLeave({isTop, back}: Pick<PlusPageProps, 'isTop' | 'back'>) {
  // A ref, because a function made in an earlier render must read the present value. If a save
  // starts on this page and ends after the page was covered or removed, `act` is not run.
  const isHere = useRef(isTop)
  useEffect(() => {
    isHere.current = isTop
    return () => {
      isHere.current = false
    }
  }, [isTop])
  return (act: () => void = back) => {
    if (isHere.current) act()
  }
}

const styles = StyleSheet.create({
  lead: {fontSize: 18, paddingHorizontal: SHEET.SIDE, paddingTop: 4, paddingBottom: 6},
})
