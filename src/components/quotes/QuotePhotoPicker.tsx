/*
 * Lets somebody gather photos for a quote request in a wrapping row of thumbnails, followed by one
 * button for the library and one for the camera while there is room. Both buttons go through pick,
 * which holds the limit, keeps a second picker from opening and sorts real failures from a change
 * of mind. The drafts belong to the parent: adding and removing both hand it a new list through
 * onChange.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Image_Stroke2_Corner0_Rounded as Photos} from '@/components/icons/Image'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {openPicker} from '@/components/media/open-picker'
import {RemoveMark} from '@/components/media/RemoveMark'
import {useCameraWords} from '@/components/photos/useCameraWords'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {isCancelledError} from '@/lib/errors/kinds'
import {openCamera} from '@/lib/media/picker'
import type {DraftPhoto} from '@/lib/quotes/drafts'
import {QUOTE_MAX_PHOTOS} from '@/lib/quotes/limits'
import {logger} from '@/logger'
import {requestPhotosPermission} from '@/platform/photos'
import {askCameraForShop} from '@/state/device/ask-camera'

/**
 * Thumbnails and buttons share this side, so the row wraps in even squares.
 */
const SIDE = 76

interface Props {
  drafts: DraftPhoto[]
  /**
   * Gets the whole list as it should be from now on, not just what was added or removed.
   */
  onChange: (drafts: DraftPhoto[]) => void
  disabled?: boolean
}

/** The photos that go with a request: from the phone's library, or taken now. */
export function QuotePhotoPicker({drafts, onChange, disabled = false}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const [isPicking, setPicking] = useState(false)
  // The later key wins, so the camera's words go on without those for the gallery.
  const words = {...useCameraWords(), gallery: undefined}
  // The places still free. It caps what the library lets one select, and at 0 both buttons
  // disappear.
  const limit = QUOTE_MAX_PHOTOS - drafts.length

  // The way shared by both sources: `take` asks for permission and brings the photos, and an empty
  // list means that there is nothing to add.
  const pick = async (source: 'library' | 'camera', take: () => Promise<{path: string}[]>) => {
    if (limit <= 0 || isPicking) return
    setPicking(true)
    try {
      const taken = await take()
      if (taken.length) {
        // Cuts off what goes beyond the free places: with 2 left and 3 taken, the first 2 are
        // added.
        onChange([...drafts, ...taken.slice(0, limit).map(({path}) => ({uri: path}))])
      }
    } catch (error) {
      // Leaving the camera can arrive as an error that is known by its text alone. For the library
      // such a text is not enough, and isCancelledError decides.
      const isLeft = source === 'camera' && /closed|cancel/i.test(String(error))
      if (!isLeft && !isCancelledError(error)) {
        logger.warn(`QuotePhotoPicker: ${source} failed`, {safeMessage: String(error)})
        Toast.showError(error)
      }
    }
    // Reached after a failure too, since the catch above throws nothing on; otherwise the buttons
    // would stay off.
    setPicking(false)
  }
  // Without permission the list is empty, so the drafts stay as they are and no error is shown.
  const fromLibrary = () =>
    pick('library', async () =>
      (await requestPhotosPermission()) === 'granted' ? openPicker({selectionLimit: limit}) : [],
    )
  // The camera brings a single photo, put in a list to fit `pick`.
  const fromCamera = () =>
    pick('camera', async () => ((await askCameraForShop(words)) ? [await openCamera()] : []))

  // While one source is open, both buttons are off.
  const isOff = disabled || isPicking
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {drafts.map((draft, index) => (
        <Draft
          key={draft.uri}
          uri={draft.uri}
          disabled={disabled}
          onRemove={() => onChange(drafts.filter((_, at) => at !== index))}
        />
      ))}
      {limit > 0 && (
        <>
          <Door icon={Photos} label={t`Add photos`} disabled={isOff} onPress={fromLibrary} />
          <Door icon={Camera} label={t`Take a photo`} disabled={isOff} onPress={fromCamera} />
        </>
      )}
    </View>
  )
}

interface DraftProps {
  uri: string
  disabled: boolean
  onRemove: () => void
}

/**
 * The tinted background holds the square until the picture is drawn.
 */
function Draft({uri, disabled, onRemove}: DraftProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View>
      <Image
        source={{uri}}
        contentFit="cover"
        accessibilityLabel={t`Photo`}
        style={[atoms.bg_contrast_50, {width: SIDE, height: SIDE, borderRadius: RADIUS.thumb}]}
      />
      <RemoveMark label={t`Remove the photo`} disabled={disabled} onPress={onRemove} />
    </View>
  )
}

interface DoorProps {
  icon: IconComponent
  label: string
  disabled: boolean
  onPress: () => void
}

/**
 * Dims while pressed and while disabled, so an open picker shows on both buttons.
 */
function Door({icon: Icon, label, disabled, onPress}: DoorProps) {
  const {atoms, palette} = useTheme()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        atoms.bg_contrast_50,
        {width: SIDE, height: SIDE, borderRadius: RADIUS.thumb},
        (pressed || disabled) && {opacity: 0.5},
      ]}
    >
      <Icon size="lg" fill={palette.primary_500} />
    </Pressable>
  )
}
