import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Image, type ImageSource} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {HubButton} from '@/components/games/hub/kit'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {G, GR, GT} from '@/lib/games/look/hub'
import {useHaptics} from '@/state/preferences/useHaptics'

/** The upper half of the picture stays free of words. */
const HEIGHT = 396

interface Props {
  id: string
  index: number
  art: ImageSource | number
  accent: string
  name: string
  line: string
  who: string
  /** How many rooms of it are open. */
  open: number
  onPlay: () => void
  onFriends?: () => void
}

/** One game, as large as its picture deserves. */
export function ShelfCard({
  id,
  index,
  art,
  accent,
  name,
  line,
  who,
  open,
  onPlay,
  onFriends,
}: Props) {
  const {t} = useLingui()
  const {row, selfStart} = useReading()
  const haptics = useHaptics()
  const isLarge = useIsTextLarge()
  return (
    <Animated.View
      entering={FadeInDown.delay(index * 60).duration(280)}
      style={[styles.card, {borderColor: `${accent}55`}]}
    >
      <Pressable
        importantForAccessibility="no-hide-descendants"
        aria-hidden
        focusable={false}
        tabIndex={-1}
        onPress={() => {
          haptics('Medium')
          onPlay()
        }}
        style={StyleSheet.absoluteFill}
      >
        <Image
          source={art}
          contentFit="cover"
          contentPosition="top"
          style={StyleSheet.absoluteFill}
        />
        <LinearGradient
          colors={['rgba(6,6,12,0)', 'rgba(6,6,12,0.55)', 'rgba(6,6,12,0.94)']}
          locations={[0.36, 0.66, 1]}
          style={StyleSheet.absoluteFill}
        />
      </Pressable>
      <View style={[styles.body, {pointerEvents: 'box-none'}]}>
        {open > 0 && (
          <View style={[row, selfStart, styles.live]}>
            <View style={styles.dot} />
            <Text style={[styles.liveWord, a.tabular]}>
              {t`${plural(open, {one: '# table open', other: '# tables open'})}`}
            </Text>
          </View>
        )}
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          maxFontSizeMultiplier={MOST_SCALE}
          style={styles.name}
        >
          {name}
        </Text>
        <Text
          numberOfLines={isLarge ? 3 : 2}
          maxFontSizeMultiplier={MOST_SCALE}
          style={styles.line}
        >
          {line}
        </Text>
        <Text numberOfLines={isLarge ? 2 : 1} maxFontSizeMultiplier={MOST_SCALE} style={styles.who}>
          {who}
        </Text>
        <View style={[row, styles.actions]}>
          <HubButton
            testID={`play-${id}`}
            label={t({message: 'Play', context: 'A game'})}
            hint={t`Opens ${name}`}
            onPress={onPlay}
          />
          {onFriends && (
            <HubButton
              testID={`friends-${id}`}
              tone="ghost"
              label={t`With friends`}
              hint={t`Choose who plays ${name} with you`}
              onPress={onFriends}
            />
          )}
        </View>
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  card: {
    minHeight: HEIGHT,
    overflow: 'hidden',
    backgroundColor: G.card,
    borderRadius: GR.tile,
    borderCurve: 'continuous',
    borderWidth: 1,
  },
  body: {flex: 1, minHeight: HEIGHT, justifyContent: 'flex-end', padding: 18},
  live: {
    alignItems: 'center',
    gap: 7,
    height: 28,
    paddingHorizontal: 12,
    marginBottom: 'auto',
    borderRadius: GR.pill,
    backgroundColor: 'rgba(6,6,12,0.62)',
  },
  dot: {width: 7, height: 7, borderRadius: 4, backgroundColor: G.live},
  liveWord: {color: G.text, fontSize: GT.small, fontWeight: '600'},
  name: {color: G.text, fontSize: GT.hero, fontWeight: '700', letterSpacing: -0.8},
  line: {color: G.text, fontSize: GT.body, marginTop: 2},
  who: {color: G.textSoft, fontSize: GT.small, marginTop: 2},
  actions: {flexWrap: 'wrap', gap: 10, marginTop: 14},
})
