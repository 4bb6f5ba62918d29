import {useLingui} from '@lingui/react/macro'
import {type RefObject, useRef} from 'react'
import {type HostInstance, StyleSheet, useWindowDimensions, View} from 'react-native'
import {gridGrounds} from '@/components/feeds/masonry/grounds'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useAlf, useTheme} from '@/components/theme'
import {CardLikes, CardWords, SmallText} from '@/components/videos/video-card/CardWords'
import {VIDEO_POST_CARD} from '@/components/videos/video-card/measures'
import {formatDuration} from '@/lib/bookings/durations'
import {shownKm} from '@/lib/places/label'
import {mediaOf} from '@/lib/records/post'
import type {MarketThing, ThingRibbon} from '@/lib/shop/market/things'
import {cardText, marketCardHeight, type SettledThing} from './shapes'
import {Tag} from './Tag'

/** The picture that a card shows: that of the note, where there is one. */
export function pictureOf({note, image}: SettledThing): string | undefined {
  const media = note && mediaOf(note)
  if (media) return media.type === 'video' ? media.view.thumbnail : media.view.images[0].thumb
  return image ?? undefined
}

export interface PressedCard {
  thing: SettledThing
  /** Where its picture stands. */
  frame: RefObject<HostInstance | null>
  picture: string | undefined
}

interface Props {
  thing: SettledThing
  width: number
  onPress: (card: PressedCard) => void
  onLongPress?: (thing: SettledThing) => void
}

/** Something on the street: its picture with the price tag, what it is and who offers it. */
export function MarketCard({thing, width, onPress, onLongPress}: Props) {
  const theme = useTheme()
  const {fonts} = useAlf()
  const {fontScale} = useWindowDimensions()
  const {atStart, atEnd} = useReading()
  const frame = useRef<HostInstance>(null)
  const {note, aspect, seller, ribbon, tag} = thing
  const picture = pictureOf(thing)
  const scales = {fontScale, textScale: fonts.scaleMultiplier}
  return (
    <PressableScale
      accessibilityRole="button"
      testID={`thing-${thing.key}`}
      onPress={() => onPress({thing, frame, picture})}
      onLongPress={onLongPress && (() => onLongPress(thing))}
      style={[
        a.overflow_hidden,
        gridGrounds(theme).card,
        {width, height: marketCardHeight(thing, width, aspect, {note, ...scales})},
      ]}
    >
      <View ref={frame} collapsable={false}>
        <TilePicture uri={picture} style={{width, height: width / aspect}}>
          {ribbon && <Ribbon ribbon={ribbon} style={atStart(8)} />}
          {note && mediaOf(note)?.type === 'video' && (
            <View style={[styles.play, atEnd(8)]}>
              <Play width={14} fill="#FFFFFF" />
            </View>
          )}
          <Tag tag={tag} style={[styles.tag, atEnd(8)]} />
        </TilePicture>
      </View>
      <CardWords
        text={cardText(thing, note)}
        width={width}
        face={
          <UserAvatar
            noBorder
            size={VIDEO_POST_CARD.avatarSize}
            avatar={seller.avatar}
            name={seller.name}
          />
        }
        name={seller.name}
        aside={<Aside thing={thing} />}
      />
    </PressableScale>
  )
}

/** How far away it is, or how long it takes. */
export function useAside({km, minutes}: Pick<MarketThing, 'km' | 'minutes'>): string | undefined {
  const {t, i18n} = useLingui()
  if (km !== null) {
    const digits = km < 10 ? 1 : 0
    const distance = i18n.number(shownKm(km), {
      minimumFractionDigits: digits,
      maximumFractionDigits: digits,
    })
    return t`${distance} km`
  }
  if (minutes) return formatDuration(minutes, i18n)
}

function Aside({thing}: {thing: SettledThing}) {
  const text = useAside(thing)
  if (text) return <SmallText>{text}</SmallText>
  return thing.note && <CardLikes post={thing.note} />
}

function Ribbon({ribbon, style}: {ribbon: ThingRibbon; style: object}) {
  const {t, i18n} = useLingui()
  const words = () => {
    switch (ribbon.kind) {
      case 'off':
        return i18n.number(-ribbon.value / 100, {style: 'percent'})
      case 'left': {
        const {value} = ribbon
        return t({message: `${value} left`, comment: 'So many of a product are in stock'})
      }
      case 'new':
        return t({message: 'New', context: 'On a thing that came to the market lately'})
      case 'open':
        return t({message: 'Open', context: 'On a kitchen that takes orders now'})
    }
  }
  return (
    <View style={[styles.ribbon, style]}>
      <Text style={[a.text_2xs, a.font_bold, a.leading_tight, a.tabular, styles.ribbonInk]}>
        {words()}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  tag: {position: 'absolute', bottom: 8, maxWidth: '90%'},
  play: {
    position: 'absolute',
    top: 8,
    filter: 'drop-shadow(0px 0.5px 2px rgba(0, 0, 0, 0.3))',
  },
  ribbon: {
    position: 'absolute',
    top: 8,
    height: 22,
    borderRadius: 7,
    paddingHorizontal: 7,
    justifyContent: 'center',
    backgroundColor: 'rgba(11, 13, 17, 0.72)',
  },
  ribbonInk: {color: '#FFFFFF'},
})
