import {useLingui as useI18n} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {Document_Stroke2_Corner0_Rounded as Document} from '@/components/icons/Document'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {useOpensLate} from '@/components/Toast/useOpensLate'
import {atoms as a, useTheme} from '@/components/theme'
import type {ChatFile} from '@/state/messages/files/chat-files'
import {safeFileName} from '@/state/messages/files/names'
import {HELD} from '../message/held'
import {NESTED_RADIUS} from '../message/look'
import type {Media} from './media'
import {openDocument} from './open-document'

const TILE = 40
const WIDTH = 216

const useSize = () => {
  const {t} = useLingui()
  const {i18n} = useI18n()
  return (bytes: number) => {
    const isLarge = bytes >= 1_000_000
    const number = i18n.number(Math.max(1, bytes / (isLarge ? 1_000_000 : 1000)), {
      maximumFractionDigits: isLarge ? 1 : 0,
    })
    return isLarge ? t`${number} MB` : t`${number} KB`
  }
}

/** A file by its name. A press hands it to the app that opens such files. */
export function DocumentCard({
  media,
  file,
  isPending,
}: {
  media: Media
  file: ChatFile
  isPending: boolean
}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const sizeOf = useSize()
  const [isOpening, setIsOpening] = useState(false)
  const openLate = useOpensLate()
  const {originalName: filename, mimeType, size} = media
  const name = safeFileName(filename, media.url)
  const open = async () => {
    setIsOpening(true)
    const fail = () => Toast.show(t`The document could not be loaded.`, {type: 'error'})
    try {
      const show = await openDocument({...file, filename, mimeType})
      await openLate(() => show().catch(fail), t`The document is ready`)
    } catch {
      fail()
    }
    setIsOpening(false)
  }
  return (
    <Pressable
      {...HELD}
      accessibilityRole="button"
      accessibilityLabel={t`Document: ${name}`}
      aria-busy={isOpening}
      disabled={isPending || isOpening}
      onPress={() => void open()}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        {width: WIDTH, gap: 12, paddingVertical: 10, opacity: pressed ? 0.6 : 1},
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          {
            width: TILE,
            height: TILE,
            borderRadius: NESTED_RADIUS,
            backgroundColor: palette.contrast_100,
          },
        ]}
      >
        {isOpening ? (
          <Loader size="md" />
        ) : (
          <Document size="md" fill={atoms.text_contrast_high.color} />
        )}
      </View>
      <View style={a.flex_1}>
        <Text
          emoji
          numberOfLines={2}
          ellipsizeMode="middle"
          style={[a.text_sm, a.font_semi_bold, a.leading_snug]}
        >
          {name}
        </Text>
        {!!size && (
          <Text style={[a.text_xs, a.tabular, atoms.text_contrast_medium]}>{sizeOf(size)}</Text>
        )}
      </View>
    </Pressable>
  )
}
