import {Trans, useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, TextInput, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {DoorMark} from '@/components/glass/DoorMark'
import {ChevronBottom_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronBottom'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, resolveTextStyle, useAlf} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {LONGEST_CAPTION} from '@/lib/stories/limits'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {KeyboardAvoidingView} from '@/platform/keyboard/views'
import {useAudienceName} from '@/screens/stories/useAudienceName'
import type {CameraSound, Shot, ShotNotes} from '@/state/stories/publish/aside'
import {Disc, GLASS} from '../Disc'
import type {placeCamera} from '../place'
import {AltSheet} from './AltSheet'
import {AudienceSheet} from './AudienceSheet'
import {Chip} from './Chip'
import {ProductSheet, useOwnProducts} from './ProductSheet'
import {ShotPicture} from './ShotPicture'

/** What can be done with a shot. What is left out isn't offered. */
interface Ways {
  story?: () => void
  post?: () => void
  /** Asks for the words by itself. */
  stitch?: () => void
  edit?: () => void
  /** Somebody waits for it. */
  use?: () => void
}

interface Props {
  shot: Shot
  notes: ShotNotes
  onNotes: (change: Partial<ShotNotes>) => void
  sound: CameraSound | undefined
  place: ReturnType<typeof placeCamera>
  top: number
  isPlaying: boolean
  ways: Ways
  onBack: () => void
  onLists: () => void
}

/** The shot, with what one says of it, and where it goes. */
export function ShotPreview(props: Props) {
  const {shot, notes, onNotes, sound, place, top, isPlaying, onBack, onLists} = props
  // A post is for everybody, whatever list stands above its button.
  const isForSome = !!props.ways.story && !!notes.listId
  const ways = isForSome ? {...props.ways, post: undefined} : props.ways
  const {t} = useLingui()
  const {row, atStart, atEnd} = useReading()
  const [sheet, setSheet] = useState<'alt' | 'audience' | 'product'>()
  const close = () => setSheet(undefined)
  useEnableKeyboardController(true)
  const isPhoto = shot.mediaType === 'image'
  const sells = !!useOwnProducts().data?.pages[0]?.products.length
  const {product} = notes
  return (
    <View testID="shotPreview" style={[StyleSheet.absoluteFill, styles.black]}>
      <View style={[styles.picture, place.finder]}>
        <ShotPicture shot={shot} isPlaying={isPlaying} hasSound={!!sound} />
      </View>
      <View style={[styles.corner, {top: top + 8}, atStart(12)]}>
        <Disc testID="previewBack" label={t`Take another one`} onPress={onBack}>
          <DoorMark face="back" color="#FFFFFF" />
        </Disc>
      </View>
      <View style={[styles.corner, styles.tools, {top: top + 8}, atEnd(12)]}>
        {isPhoto && ways.post && (
          <Disc
            label={t`Describe the photo`}
            tint={notes.altText.trim() ? '#006FD6' : undefined}
            onPress={() => setSheet('alt')}
          >
            <Text style={styles.alt}>
              <Trans comment="Short for alternative text, on a picture that has one">ALT</Trans>
            </Text>
          </Disc>
        )}
        {sells && ways.story && (
          <Disc label={t`Show a product`} icon={Bag} onPress={() => setSheet('product')} />
        )}
      </View>
      <KeyboardAvoidingView behavior="padding" style={[a.flex_1, styles.over]}>
        <View style={[a.gap_md, {paddingHorizontal: 16, paddingBottom: place.foot + 8}]}>
          {product && (
            <Chip
              icon={Bag}
              label={`${writePrice(
                product.productFlashPrice ?? product.productPrice ?? 0,
                product.productCurrency,
              )} · ${product.title}`}
              hint={t`Removes the product`}
              onPress={() => onNotes({product: undefined})}
              isRemovable
            />
          )}
          {(ways.story || ways.post) && (
            <Caption text={notes.text} onChange={text => onNotes({text})} />
          )}
          <View style={[a.gap_md, styles.foot, {minHeight: place.below - place.foot - 8}]}>
            {ways.story && (
              <Audience
                listId={notes.listId}
                isInFront={isPlaying}
                onPress={() => setSheet('audience')}
                onGone={() => {
                  onNotes({listId: undefined})
                  setSheet('audience')
                }}
              />
            )}
            <Choices ways={ways} row={row} />
          </View>
        </View>
      </KeyboardAvoidingView>
      <AltSheet
        open={sheet === 'alt'}
        altText={notes.altText}
        onChange={altText => onNotes({altText})}
        onClose={close}
      />
      <AudienceSheet
        open={sheet === 'audience'}
        listId={notes.listId}
        onClose={close}
        onChoose={listId => {
          onNotes({listId})
          close()
        }}
        onLists={() => {
          close()
          onLists()
        }}
      />
      <ProductSheet
        open={sheet === 'product'}
        onClose={close}
        onChoose={({id, title, price, compareAtPrice, currency}) => {
          const isReduced = !!compareAtPrice && compareAtPrice > price
          onNotes({
            product: {
              title,
              productId: id,
              productPrice: isReduced ? compareAtPrice : price,
              productFlashPrice: isReduced ? price : null,
              productCurrency: currency,
            },
          })
          close()
        }}
      />
    </View>
  )
}

/** The words run as they are written. */
function Caption({text, onChange}: {text: string; onChange: (text: string) => void}) {
  const {t} = useLingui()
  const {fonts} = useAlf()
  const reading = useReading()
  const typed = text.trim() ? readingOf(startsRightToLeft(text)) : reading
  return (
    <TextInput
      testID="shotCaption"
      multiline
      accessibilityLabel={t`Your words`}
      placeholder={t`Say something about it`}
      placeholderTextColor="rgba(255, 255, 255, 0.75)"
      value={text}
      maxLength={Math.max(LONGEST_CAPTION, text.length)}
      onChangeText={onChange}
      style={[
        resolveTextStyle({fontSize: 16, lineHeight: 22, color: '#FFFFFF'}, fonts, typed.rtl),
        styles.caption,
        typed.textStart,
      ]}
    />
  )
}

interface AudienceProps {
  listId: string | undefined
  isInFront: boolean
  onPress: () => void
  /** The list is no more: nobody shows a story to more people than they chose. */
  onGone: () => void
}

function Audience({listId, isInFront, onPress, onGone}: AudienceProps) {
  const {t} = useLingui()
  const {name, isGone} = useAudienceName(listId)
  const askAnew = useEffectEvent(onGone)
  useEffect(() => {
    if (isGone && isInFront) askAnew()
  }, [isGone, isInFront])
  return (
    <Chip label={name} hint={t`Changes who sees the story`} after={Chevron} onPress={onPress} />
  )
}

function Choices({ways, row}: {ways: Ways; row: object}) {
  const {t} = useLingui()
  const {story, stitch, post, edit, use} = ways
  const toPost = t({message: 'Post', context: 'command'})
  const main = use ? t`Use it` : story ? t`Your story` : toPost
  return (
    <View style={[row, a.gap_sm]}>
      {edit && (
        <Button label={t`Edit`} color="secondary" size="large" onPress={edit} style={styles.way}>
          <ButtonText>{t`Edit`}</ButtonText>
        </Button>
      )}
      {post && story && (
        <Button label={toPost} color="secondary" size="large" onPress={post} style={styles.way}>
          <ButtonText>{toPost}</ButtonText>
        </Button>
      )}
      <Button
        label={main}
        color="secondary_inverted"
        size="large"
        onPress={use ?? story ?? stitch ?? post}
        style={[styles.way, {flexGrow: 2}]}
      >
        <ButtonText numberOfLines={1}>{main}</ButtonText>
      </Button>
    </View>
  )
}

const styles = StyleSheet.create({
  black: {backgroundColor: '#000000'},
  picture: {position: 'absolute', overflow: 'hidden', borderRadius: 14},
  corner: {position: 'absolute', zIndex: 1},
  tools: {gap: 10},
  alt: {color: '#FFFFFF', fontSize: 13, fontWeight: '700'},
  foot: {justifyContent: 'center'},
  // Each as wide as its words ask for: three stand on a narrow phone.
  way: {flexGrow: 1, flexShrink: 1, paddingHorizontal: 10},
  over: {justifyContent: 'flex-end', pointerEvents: 'box-none'},
  caption: {
    maxHeight: 120,
    paddingHorizontal: 16,
    paddingVertical: 11,
    borderRadius: 22,
    backgroundColor: GLASS,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
})
