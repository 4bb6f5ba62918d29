/*
 * Lays a plate with the next player's name over the middle of the board, then takes itself away
 * after a fixed time. Touches go through it, so play needn't wait for it.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {iso} from '@/lib/voz/words/inline'

const SHOWN_MS = 1600

/** Says to whom the phone goes. */
export function TurnNote({turn, name}: {turn: number; name: string}) {
  const {t} = useLingui()
  const [isOver, setOver] = useState(false)
  // Runs at mount only: another turn or name changes the words but doesn't start the time again.
  // To be shown once more, the note must be mounted anew.
  useEffect(() => {
    const timer = setTimeout(setOver, SHOWN_MS, true)
    return () => clearTimeout(timer)
  }, [])
  // Taking the plate out of the tree sets off its fade of 200 ms, so it is gone about 1800 ms
  // after it came.
  if (isOver) return null
  const person = iso(name)
  return (
    <View style={styles.middle}>
      <Animated.View
        testID={`sigTurn-${turn}`}
        entering={FadeIn.duration(160)}
        exiting={FadeOut.duration(200)}
        style={styles.plate}
      >
        <Text accessibilityLiveRegion="polite" numberOfLines={1} style={styles.words}>
          {t`${person}, your turn`}
        </Text>
      </Animated.View>
    </View>
  )
}

/**
 * The plate's least height and, through scap, its corners both come from here, so they change
 * together.
 */
const HEIGHT = 52

const styles = StyleSheet.create({
  middle: {
    ...StyleSheet.absoluteFill,
    pointerEvents: 'none',
    alignItems: 'center',
    justifyContent: 'center',
  },
  plate: {
    minHeight: HEIGHT,
    maxWidth: '80%',
    justifyContent: 'center',
    paddingHorizontal: 26,
    borderRadius: scap(HEIGHT),
    borderWidth: 1,
    borderColor: S.gold,
    backgroundColor: 'rgba(27,21,18,0.9)',
  },
  words: {color: S.text, fontSize: SFONT.title, lineHeight: 26, fontWeight: '800'},
})
