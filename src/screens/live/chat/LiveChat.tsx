import {useEffect, useRef, useState} from 'react'
import {FlatList, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import type {PinnedComment} from '@/lib/live/api/streaming/chat'
import {fadingTop} from '@/platform/fading-edge'
import {keyOf, type RoomLine} from '@/state/live/lines'
import {LineView} from './LineView'
import {Pinned} from './Pinned'

interface Props {
  /** Oldest first. */
  lines: readonly RoomLine[]
  height: number
  width: number
  pinned?: PinnedComment | null
  hostDid?: string
  isOwnRoom?: boolean
  onPerson: (did: string) => void
  onHold: (line: RoomLine) => void
  onRetry?: (id: string) => void
  onPinned?: () => void
}

/** Of its height: where the oldest lines fade out. */
const FADES_OVER = 0.22

/** So far up that a new line would move what one reads. */
const AWAY = 30

/** The lines of a room, which rise from its foot and fade out above. */
export function LiveChat({lines, height, width, pinned, hostDid, onPinned, ...presses}: Props) {
  const reading = useReading()
  const newestFirst = lines.toReversed()
  // Where no lines are, one touches the picture.
  const [isFull, setFull] = useState(false)
  const fading = fadingTop(height * FADES_OVER)
  // Whoever reads older lines keeps their place, until they say something themselves.
  const [isAway, setAway] = useState(false)
  const list = useRef<FlatList<RoomLine>>(null)
  const newest = lines.at(-1)
  const said = newest?.isPending ? newest.id : undefined
  useEffect(() => {
    if (said) list.current?.scrollToOffset({offset: 0, animated: false})
  }, [said])
  return (
    <View style={[styles.column, reading.selfStart, {width}]}>
      {pinned && (
        <Pinned
          key={`${pinned.name} ${pinned.text}`}
          pinned={pinned}
          isRTL={reading.rtl}
          onPress={onPinned}
        />
      )}
      <View style={[styles.column, {width, height}, fading.around]}>
        <FlatList
          ref={list}
          inverted
          testID="liveLines"
          data={newestFirst}
          keyExtractor={keyOf}
          renderItem={({item}) => (
            <LineView
              line={item}
              isHost={!!hostDid && item.did === hostDid}
              reading={reading}
              {...presses}
            />
          )}
          {...fading.list}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="always"
          initialNumToRender={12}
          windowSize={5}
          maintainVisibleContentPosition={isAway ? {minIndexForVisible: 0} : undefined}
          scrollEventThrottle={100}
          onScroll={({nativeEvent}) => setAway(nativeEvent.contentOffset.y > AWAY)}
          onContentSizeChange={(_, length) => setFull(length > height)}
          style={[{width, height}, !isFull && styles.through]}
          // Upside down: this is above.
          contentContainerStyle={styles.content}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  column: {pointerEvents: 'box-none'},
  through: {pointerEvents: 'box-none'},
  content: {paddingBottom: 4},
})
