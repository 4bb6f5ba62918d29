import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateClockwise'
import {useOpenPictures} from '@/components/posts/embeds/pictures/useOpenPictures'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type ChatFile, renewed} from '@/state/messages/files/chat-files'
import {pictureCacheKey} from '@/state/messages/files/names'
import {useMessageChat} from '../message/context'
import {HELD} from '../message/held'
import type {BubbleCorners} from '../message/look'
import {MediaSkeleton} from './MediaSkeleton'
import {frameOf, type Media, waitsForPress} from './media'

interface Props {
  /** What the bubble shows, and what opens at full size. */
  imageUrl: string
  dataUrl: string
  ratio: number
  imgW: number
  imgH: number
  maxW: number
  cornerStyle: BubbleCorners
  isPending: boolean
  openImageInLightbox: (url: string, ratio: number) => void
  onError?: () => void
}

/** The picture of a message. Its place is there before it is. */
export function ImageEmbedWithSkeleton({
  imageUrl,
  dataUrl,
  ratio,
  imgW,
  imgH,
  maxW,
  cornerStyle,
  isPending,
  openImageInLightbox,
  onError,
}: Props) {
  const {t} = useLingui()
  // What was drawn stays until what takes its place is there: a sent photo never blinks.
  const [shown, setShown] = useState<string>()
  const size = {width: imgW, height: imgH}
  return (
    <Pressable
      {...HELD}
      accessibilityRole="button"
      accessibilityLabel={t`Photo`}
      accessibilityHint={t`Opens the photo at full size`}
      onPress={() => openImageInLightbox(dataUrl, ratio)}
      style={[a.overflow_hidden, cornerStyle, {maxWidth: maxW, opacity: isPending ? 0.7 : 1}]}
    >
      <View style={size}>
        {shown && shown !== imageUrl && (
          <Image accessibilityIgnoresInvertColors source={shown} style={[a.absolute, size]} />
        )}
        {!!imageUrl && (
          <Image
            accessibilityIgnoresInvertColors
            source={{uri: imageUrl, cacheKey: pictureCacheKey(imageUrl)}}
            contentFit="cover"
            cachePolicy="memory-disk"
            transition={300}
            onLoad={() => setShown(imageUrl)}
            onError={onError}
            style={[a.absolute, size]}
          />
        )}
        {!shown && <MediaSkeleton width={imgW} height={imgH} borderRadius={0} />}
      </View>
    </Pressable>
  )
}

interface MessageProps {
  media: Media
  file: ChatFile
  corners: BubbleCorners
  isPending: boolean
}

export function ImageMessage({media, file, corners, isPending}: MessageProps) {
  const {t} = useLingui()
  const {url, aspectRatio = 1} = media
  const {width, height} = frameOf(aspectRatio)
  const size = {width: Math.round(aspectRatio * 1000), height: 1000}
  const {
    frames: [frame],
    open,
  } = useOpenPictures([{thumb: url, fullsize: url, alt: '', aspectRatio: size}])
  const [attempt, setAttempt] = useState(0)
  const [failed, setFailed] = useState<string>()
  const {isRequest} = useMessageChat()
  const [isWanted, setWanted] = useState(false)
  const waits = waitsForPress(media, isRequest) && !isWanted
  // Its link may have run out. A new one comes with the message.
  const renew = async () => {
    const fresh = attempt === 0 && !media.isLocal && (await renewed(file))
    if (!fresh) setFailed(url)
    else if (fresh.url === url) setAttempt(1)
  }
  const hasFailed = failed === url
  return (
    <View ref={frame} collapsable={false}>
      <ImageEmbedWithSkeleton
        key={attempt}
        imageUrl={waits ? '' : url}
        dataUrl={url}
        ratio={aspectRatio}
        imgW={width}
        imgH={height}
        maxW={width}
        cornerStyle={corners}
        isPending={isPending}
        openImageInLightbox={() => void open(0)}
        onError={() => void renew()}
      />
      {waits && <Load words={t`Load the photo`} onPress={() => setWanted(true)} />}
      {hasFailed && (
        <Load
          label={t`Load the photo again`}
          onPress={() => {
            setFailed(undefined)
            setAttempt(attempt + 1)
          }}
        />
      )}
    </View>
  )
}

interface LoadProps {
  words?: string
  label?: string
  onPress: () => void
}

function Load({words, label = words, onPress}: LoadProps) {
  const {atoms} = useTheme()
  return (
    <Pressable
      {...HELD}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={[a.absolute, a.inset_0, a.align_center, a.justify_center, a.gap_sm]}
    >
      <Again size="lg" fill={atoms.text_contrast_medium.color} />
      {words && <Text style={[a.text_sm, atoms.text_contrast_high]}>{words}</Text>}
    </Pressable>
  )
}
