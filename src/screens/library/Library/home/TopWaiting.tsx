/*
 * Draws grey shapes in place of the top of the library until its queries have answered. Shelves
 * swaps it for the real parts in one go, so its sizes should stay near theirs, or the grid below
 * would jump.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Bone} from '@/components/library/Bone'
import {SPACE} from '@/lib/library/look'

/** What one reads, the words of the day and a row of covers, until they are there. */
export function TopWaiting() {
  const {selfStart} = useReading()
  // One element is placed three times, as React elements are plain descriptions that can be
  // reused.
  const title = <Bone width={150} height={18} style={selfStart} />
  // The first bones copy the covers in ContinueReading, 100 by 130 with corners of 12; a change
  // there belongs here as well.
  return (
    <View testID="libraryTopWaiting" style={styles.parts}>
      {title}
      <Line>
        {[0, 1, 2].map(at => (
          <Bone key={at} width={100} height={130} borderRadius={12} />
        ))}
      </Line>
      {title}
      <Bone width="100%" height={132} borderRadius={20} />
      {title}
      <Line>
        {[0, 1].map(at => (
          <Bone key={at} width={200} height={200} borderRadius={20} />
        ))}
      </Line>
    </View>
  )
}

function Line({children}: {children: ReactNode}) {
  const {row} = useReading()
  return <View style={[row, styles.line]}>{children}</View>
}

const styles = StyleSheet.create({
  parts: {gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingBottom: SPACE.xl, overflow: 'hidden'},
  line: {gap: SPACE.md, paddingBottom: SPACE.md},
})
