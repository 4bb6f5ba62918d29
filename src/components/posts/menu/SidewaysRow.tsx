import {type ReactNode, useRef} from 'react'
import {ScrollView, type ScrollViewInstance, StyleSheet} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {tokens} from '@/components/theme'
import {useSpareDrags} from '@/platform/scroll-touches'

/** A row of a sheet that scrolls sideways from edge to edge, while the sheet still scrolls under it. */
export function SidewaysRow({children}: {children: ReactNode}) {
  const {mirror} = useReading()
  const strip = useRef<ScrollViewInstance>(null)
  useSpareDrags(strip, true)
  return (
    <ScrollView
      ref={strip}
      horizontal
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      // It is mirrored as a whole, and each of its pieces back.
      style={[styles.row, mirror]}
      contentContainerStyle={styles.content}
    >
      {children}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  row: {flexGrow: 0, marginHorizontal: -tokens.space.xl},
  content: {gap: 7, paddingHorizontal: tokens.space.xl, minWidth: '100%'},
})
