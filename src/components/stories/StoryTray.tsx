import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle} from 'react-native'
import Animated, {type AnimatedStyle, useAnimatedScrollHandler} from 'react-native-reanimated'
import {StoryAddOutlineIcon} from '@/components/icons/StoryAddOutlineIcon'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {openHomeCamera} from '@/state/shell/home-header/camera'
import type {ClusterFace} from '@/state/shell/stories-flight/cluster'
import {
  homeRowWidth,
  LIST_PAD,
  STORIES_ROW_H,
  storyTrayMetrics,
  TRAY_GAP,
  type TrayMetrics,
} from '@/state/shell/stories-flight/tray-metrics'
import {trayScrollX} from '@/state/shell/stories-flight/tray-scroll'
import {useStoryAuthors} from '@/state/stories/popular'
import {Detail, FlightFaces, useFlightAside} from './handover'
import {StoryFace} from './StoryFace'
import {useOpenStories} from './useOpenStories'

const isWebAddress = (text: string | null) => /^https?:\/\//.test(text ?? '')

/** The row of faces at the top of the explore page: one's own, then everybody who has something to show. */
export function StoryTray() {
  const {t} = useLingui()
  // A row that is read from the right is mirrored as a whole, and each of its pieces back.
  const {mirror} = useReading()
  const m = storyTrayMetrics(homeRowWidth(useWindowDimensions().width))
  const {authors, isLoading} = useStoryAuthors()
  const open = useOpenStories()
  const aside = useFlightAside()
  const onScroll = useAnimatedScrollHandler(({contentOffset}) => trayScrollX.set(contentOffset.x))
  const faces: ClusterFace[] = [
    {did: 'you', at: 0, unseen: false, fades: true},
    ...authors.map(({summary: {authorDid, hasUnread, thumbnailKey}}, index) => ({
      did: authorDid,
      at: index + 1,
      unseen: hasUnread,
      thumb: isWebAddress(thumbnailKey) ? thumbnailKey! : undefined,
    })),
  ]
  return (
    <View testID="storyTray" style={{height: STORIES_ROW_H}}>
      {authors.length > 0 && <FlightFaces faces={faces} />}
      <Animated.ScrollView
        horizontal
        aria-label={t`Stories`}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        style={mirror}
        contentContainerStyle={{paddingHorizontal: LIST_PAD, paddingTop: TRAY_GAP}}
      >
        <Item
          m={m}
          mirror={mirror}
          label={t`You`}
          name={t`New story`}
          face={aside.rest}
          rest={aside.rest}
          onPress={openHomeCamera}
        >
          <StoryFace plain did="you" ring={m.ring} />
          <CreateBadge m={m} />
        </Item>
        {isLoading && !authors.length && <Waiting m={m} />}
        {authors.map(({face, summary}) => (
          <Item
            key={face.did}
            m={m}
            mirror={mirror}
            label={face.displayName || face.handle}
            name={t`Stories of ${face.displayName || face.handle}`}
            face={aside.faces}
            rest={aside.rest}
            onPress={() => open(face)}
          >
            <StoryFace
              did={face.did}
              thumb={summary.thumbnailKey ?? undefined}
              ring={m.ring}
              seen={!summary.hasUnread}
            />
          </Item>
        ))}
      </Animated.ScrollView>
    </View>
  )
}

interface ItemProps {
  m: TrayMetrics
  mirror: StyleProp<ViewStyle>
  label: string
  /** What a screen reader says. */
  name: string
  /** How the face and what stands below it leave. */
  face: AnimatedStyle<ViewStyle>
  rest: AnimatedStyle<ViewStyle>
  onPress: () => void
  children: ReactNode
}

function Item({m, mirror, label, name, face, rest, onPress, children}: ItemProps) {
  return (
    <View style={mirror}>
      <PressableScale
        targetScale={0.94}
        role="button"
        accessibilityLabel={name}
        onPress={onPress}
        style={[a.rounded_lg, {width: m.slot, paddingHorizontal: m.itemPad}]}
      >
        <Animated.View style={[{width: m.ring, height: m.ring}, face]}>{children}</Animated.View>
        <Animated.View style={rest}>
          <Text
            numberOfLines={1}
            allowFontScaling={false}
            style={[
              a.text_center,
              {fontSize: m.label, lineHeight: m.labelLine, marginTop: m.suggestGap},
            ]}
          >
            {label}
          </Text>
        </Animated.View>
      </PressableScale>
    </View>
  )
}

/** Hangs from one's own face: a story begins here. */
function CreateBadge({m}: {m: TrayMetrics}) {
  const {name, atoms, palette} = useTheme()
  const width = Math.round(0.82 * m.addW)
  const light = name === 'light'
  return (
    <Detail style={[styles.seat, {top: m.addTop}]}>
      <View
        testID="storiesTrayCreate"
        style={[
          styles.add,
          {width, height: m.addH, borderRadius: m.addR},
          {backgroundColor: light ? palette.white : palette.black},
        ]}
      >
        <StoryAddOutlineIcon width={m.addIcon} fill={atoms.text.color} />
      </View>
    </Detail>
  )
}

/** Where faces will be. */
function Waiting({m}: {m: TrayMetrics}) {
  const {atoms} = useTheme()
  return [0, 1, 2, 3].map(index => (
    <View key={index} style={{width: m.slot, paddingHorizontal: m.itemPad}}>
      <View style={[atoms.bg_contrast_50, a.rounded_full, {width: m.ring, height: m.ring}]} />
      <View
        style={[
          atoms.bg_contrast_50,
          a.rounded_full,
          a.self_center,
          {width: m.ring / 2, height: m.label, marginTop: m.labelGap + 2},
        ]}
      />
    </View>
  ))
}

const styles = StyleSheet.create({
  seat: {position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none'},
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    shadowColor: '#000',
    shadowOpacity: 0.12,
    shadowRadius: 8,
    shadowOffset: {width: 0, height: 4},
    elevation: 4,
  },
})
