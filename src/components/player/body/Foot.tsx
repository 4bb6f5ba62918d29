/*
 * Draws the controls along the bottom edge of the open player: timeline, transport and a row of
 * seats for speed, language, book and stop. The bar measures itself, keeps the height for its own
 * sliding and reports it through onHeight. The chrome value, owned by the caller, then moves the
 * bar down without a new render. Choosing a language opens a menu beside the bar, which hands the
 * choice on to the given TrackText.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {PageText_Stroke2_Corner0_Rounded as Page} from '@/components/icons/PageText'
import {Stop} from '@/components/icons/Stop'
import {Translate} from '@/components/icons/Translate'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useAudioPlayerStore} from '@/state/player/AudioPlayerProvider'
import {useSpeed} from '@/state/player/useSpeed'
import {Timeline} from '../Timeline'
import {Transport} from '../Transport'
import {LanguageMenu} from './LanguageMenu'
import {Seat} from './Seat'
import type {TrackText} from './useTrackText'

interface Props {
  text: TrackText
  /**
   * Serves twice: as the colour behind the bar, and as the ink of Transport, whose fill is white.
   */
  ground: string
  /** What the screen's own foot takes. */
  inset?: number
  /** How far it is away, so that one can read. */
  chrome: SharedValue<number>
  /**
   * Called after each layout with the rounded height, which includes the padding for the inset.
   */
  onHeight: (height: number) => void
  onOpenBook: () => void
}

const INK = '#FFFFFF'

/** Everything that one does with the voice. It leaves while somebody reads ahead. */
export function Foot({text, ground, inset = 0, chrome, onHeight, onOpenBook}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const player = useAudioPlayerStore()
  const {speed, faster} = useSpeed()
  // The menu is a sibling of the moving bar, not its child, so it neither slides along nor has its
  // full-size backdrop confined to the bar.
  const [isChoosing, setChoosing] = useState(false)
  const [height, setHeight] = useState(0)
  // At 0 the bar stands in place, at 1 it has moved down by its whole height: 180 high and chrome
  // at 0.5 gives 90. Until the first layout height is 0, so it can't move yet.
  const motion = useAnimatedStyle(() => ({
    transform: [{translateY: chrome.get() * height}],
  }))
  return (
    <>
      <Animated.View
        onLayout={({nativeEvent}) => {
          // Rounding keeps tiny layout differences from changing the state: 180.2 and 180.4 both
          // give 180, and nothing is drawn anew.
          const next = Math.round(nativeEvent.layout.height)
          setHeight(next)
          onHeight(next)
        }}
        style={[styles.foot, {backgroundColor: ground, paddingBottom: 16 + inset}, motion]}
      >
        <Timeline ink={INK} rail="rgba(255,255,255,0.26)" quiet="rgba(255,255,255,0.78)" />
        <Transport fill={INK} ink={ground} />
        <View style={[row, styles.more]}>
          <Seat
            testID="playerSpeed"
            label={t`Speed: ${speed}`}
            hint={t`Takes the next one`}
            onPress={faster}
          >
            <Text style={[a.text_sm, a.font_bold, a.tabular]}>{speed}</Text>
          </Seat>
          {text.arabic && (
            <Seat
              testID="playerLanguage"
              label={t`Language`}
              hint={t`Shows in which languages it can be heard and read`}
              onPress={() => setChoosing(true)}
            >
              <Translate width={20} fill={INK} />
            </Seat>
          )}
          <Seat
            testID="playerBook"
            label={t`Open the book`}
            hint={t`Opens the whole text`}
            onPress={onOpenBook}
            style={[row, a.flex_1]}
          >
            <Page width={18} fill={INK} />
            <Text numberOfLines={1} style={[a.flex_shrink, a.text_sm, a.font_semi_bold]}>
              {t`Open the book`}
            </Text>
          </Seat>
          <Seat
            testID="playerStop"
            label={t`Stop listening`}
            hint={t`Closes the player`}
            onPress={() => player.get().close()}
          >
            <Stop width={18} fill={INK} />
          </Seat>
        </View>
      </Animated.View>
      {isChoosing && (
        <LanguageMenu text={text} bottom={inset + 66} onClose={() => setChoosing(false)} />
      )}
    </>
  )
}

/**
 * The bar is absolute and takes no room in the layout, so what lies behind it has to leave space
 * by the reported height.
 */
const styles = StyleSheet.create({
  foot: {position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: 20, gap: 10},
  more: {gap: 8, marginTop: 4},
})
