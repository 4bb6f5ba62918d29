import {useLingui} from '@lingui/react/macro'
import type {ReactElement, ReactNode} from 'react'
import type {StyleProp, TextStyle} from 'react-native'
import {View} from 'react-native'
import Animated, {useAnimatedScrollHandler} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {FlatList_INTERNAL} from '@/components/List/views'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {LIST_PAD, TRAY_GAP} from '@/state/stories/stories-flight/tray-metrics'
import {trayScrollX} from '@/state/stories/stories-flight/tray-scroll'
import {useFlightAside} from './handover'
import {useTrayStyles} from './tray-styles'

interface RowProps<Entry> {
  entries: Entry[]
  keyOf: (entry: Entry) => string
  render: (entry: Entry) => ReactElement
  /** Stands after the last face. */
  end?: ReactElement
}

/** The row that faces stand in. Only those in sight are drawn. */
export function TrayRow<Entry>({entries, keyOf, render, end}: RowProps<Entry>) {
  const {t} = useLingui()
  // A row that is read from the right is mirrored as a whole, and each of its pieces back.
  const {mirror} = useReading()
  const {m} = useTrayStyles()
  const onScroll = useAnimatedScrollHandler(({contentOffset}) => trayScrollX.set(contentOffset.x))
  return (
    <FlatList_INTERNAL
      horizontal
      keyboardShouldPersistTaps="handled"
      aria-label={t`Stories`}
      data={entries}
      keyExtractor={keyOf}
      renderItem={({item}) => <View style={mirror}>{render(item)}</View>}
      getItemLayout={(_, index) => ({
        length: m.slot,
        offset: LIST_PAD + index * m.slot,
        index,
      })}
      initialNumToRender={6}
      windowSize={3}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={onScroll}
      style={mirror}
      contentContainerStyle={{paddingHorizontal: LIST_PAD, paddingTop: TRAY_GAP}}
      ListFooterComponent={end && <View style={mirror}>{end}</View>}
    />
  )
}

interface ItemProps {
  label: string
  labelStyle?: StyleProp<TextStyle>
  /** What a screen reader says. */
  name: string
  onPress: () => void
  /** The face. */
  children: ReactNode
  /** What sits on the face and is pressed by itself. */
  seated?: ReactNode
  /** It stays behind when the faces fly. */
  fades?: boolean
}

/** A face with its name. It leaves the tray as it joins the flight into the header. */
export function TrayItem({
  label,
  labelStyle,
  name,
  onPress,
  children,
  seated,
  fades = false,
}: ItemProps) {
  const {styles} = useTrayStyles()
  const aside = useFlightAside()
  return (
    <View style={styles.item}>
      <PressableScale
        targetScale={0.94}
        role="button"
        accessibilityLabel={name}
        onPress={onPress}
        style={a.rounded_lg}
      >
        <Animated.View style={[styles.ring, fades ? aside.rest : aside.faces]}>
          {children}
        </Animated.View>
        <Animated.View style={aside.rest}>
          <Text numberOfLines={1} allowFontScaling={false} style={[styles.label, labelStyle]}>
            {label}
          </Text>
        </Animated.View>
      </PressableScale>
      {seated}
    </View>
  )
}
