/*
 * Opens a menu from which a photo or video, a document or the reader's place can be picked, and
 * hands the pick to `onStage` without sending anything. Each `take` function follows the same
 * pattern: it asks the platform, returns quietly when nothing was picked, and otherwise stages the
 * result. Failures are left to reject, and `orTell` turns them into a toast with words fitting the
 * item. The item for the place appears only if the permission was granted when the menu was
 * opened.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable} from 'react-native'
import {Document_Stroke2_Corner0_Rounded as Document} from '@/components/icons/Document'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import * as Menu from '@/components/Menu'
import * as Toast from '@/components/Toast'
import {tellBlocked} from '@/components/tell-blocked'
import {atoms as a, useTheme} from '@/components/theme'
import {addressLine} from '@/lib/strings/text'
import {pickDocument} from '@/platform/documents'
import {getAddress, getLocationPermission, getPosition} from '@/platform/location'
import {pickMedia, requestPhotosPermission} from '@/platform/photos'
import type {Staged} from '@/state/messages/drafts'
import {assetOf, isTooLarge, stage} from './staging'

/** The plus beside the field: what else a message can carry. */
export function AttachMenu({onStage}: {onStage: (staged: Staged) => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const control = Menu.useMenuControl()
  // Looked up anew at each opening, so a permission changed in the phone's settings counts the
  // next time.
  const [knowsPlace, setKnowsPlace] = useState(false)

  const open = async () => {
    // Nobody is asked for it here.
    setKnowsPlace((await getLocationPermission().catch(() => 'denied')) === 'granted')
    // Comes after the permission is known, so the list does not grow under the finger. A failed
    // lookup counts as denied and only hides the place; the menu opens all the same.
    control.open()
  }

  const takeMedia = async () => {
    // A refusal is not treated as a failure: `tellBlocked` explains it, and the plain return keeps
    // `orTell` from adding a toast.
    if ((await requestPhotosPermission()) !== 'granted') {
      tellBlocked(
        t`Mirvak isn’t allowed to see your photos. You can allow it in the phone’s settings.`,
      )
      return
    }
    // At most one can be picked, so the first is all there is; backing out leaves `picked`
    // undefined.
    const [picked] = await pickMedia({kinds: ['images', 'videos'], selectionLimit: 1, quality: 0.8})
    if (!picked) return
    const asset = assetOf(picked)
    // Checked before staging, so a file over the limit never reaches the composer. The words for
    // it depend on whether it is a photo or a video.
    if (!isTooLarge(asset)) return onStage(stage(asset))
    const text = asset.kind === 'image' ? t`This photo is too large.` : t`This video is too large.`
    Toast.show(text, {type: 'error'})
  }
  const takeDocument = async () => {
    const picked = await pickDocument()
    if (!picked) return
    const {uri, name, mimeType, size} = picked
    // The picker's `name` becomes `fileName`; the other fields keep their names.
    onStage({type: 'document', params: {uri, fileName: name, mimeType, size}})
  }
  const takePlace = async () => {
    const at = await getPosition()
    // Thrown only to reach `orTell`, which shows its own words and not these. Without a position
    // there is nothing to stage.
    if (!at) throw new Error('The phone does not know where it is')
    // The address is an extra: when it can't be found, the coordinates are still staged without
    // it.
    const place = await getAddress(at).catch(() => undefined)
    const {street, city} = place ?? {}
    // An empty line turns into undefined, so that a place without street and city carries no
    // address rather than a blank one.
    const address = addressLine([street, city]) || undefined
    const {latitude, longitude} = at
    onStage({type: 'location', params: {latitude, longitude, address}})
  }
  // Gives back a handler and starts nothing until it is pressed. The error itself is dropped; the
  // reader gets only `text`.
  const orTell = (take: () => Promise<void>, text: string) => () => {
    take().catch(() => Toast.show(text, {type: 'error'}))
  }

  return (
    <Menu.Root control={control}>
      <Pressable
        testID="chatAttach"
        accessibilityRole="button"
        accessibilityLabel={t`Add a photo, a video or a file`}
        onPress={() => void open()}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: 40, height: 40, opacity: pressed ? 0.6 : 1},
        ]}
      >
        <Plus size="md" fill={atoms.text_contrast_medium.color} />
      </Pressable>
      <Menu.Outer>
        <Menu.Group>
          <Menu.Item
            label={t`Photo or video`}
            onPress={orTell(takeMedia, t`The photo could not be taken from your library.`)}
          >
            <Menu.ItemText>{t`Photo or video`}</Menu.ItemText>
            <Menu.ItemIcon icon={Picture} />
          </Menu.Item>
          <Menu.Item
            label={t`Document`}
            onPress={orTell(takeDocument, t`The document could not be opened.`)}
          >
            <Menu.ItemText>{t`Document`}</Menu.ItemText>
            <Menu.ItemIcon icon={Document} />
          </Menu.Item>
          {knowsPlace && (
            <Menu.Item
              label={t`Your place`}
              onPress={orTell(takePlace, t`Your phone can’t tell where you are.`)}
            >
              <Menu.ItemText>{t`Your place`}</Menu.ItemText>
              <Menu.ItemIcon icon={Pin} />
            </Menu.Item>
          )}
        </Menu.Group>
      </Menu.Outer>
    </Menu.Root>
  )
}
