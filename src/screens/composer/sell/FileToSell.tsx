/*
 * Lets the seller choose the file that buyers get and keeps it in `listing.product.file`. A press
 * runs the picker and writes the result through `set`, which copies the listing and replaces the
 * file alone. Apart from that, an effect checks whether the chosen file still exists, and clears
 * it from the listing if it does not.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Download_Stroke2_Corner0_Rounded as Download} from '@/components/icons/Download'
import {useReading} from '@/components/kit/reading'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import type {ComposerListing} from '@/lib/composer/listing/listing'
import {isolated} from '@/lib/strings/text'
import {isFileThere} from '@/platform/files'
import {usePickFileToSell} from '@/state/shop/seller/usePickFileToSell'

interface Props {
  listing: ComposerListing
  onChange: (listing: ComposerListing) => void
}

/** The file that buyers get. */
export function FileToSell({listing, onChange}: Props) {
  const {listed, alignStart} = useReading()
  const {t} = useLingui()
  const pick = usePickFileToSell()
  const {isBusy, once} = useOnce()
  const {file} = listing.product
  // What was typed meanwhile stays.
  const set = useEffectEvent((next: typeof file) =>
    onChange({...listing, product: {...listing.product, file: next}}),
  )
  // The effect depends on the address alone, so edits to other parts of the listing do not start
  // another check.
  const uri = file?.uri
  // The phone clears away files that it was lent, as it likes.
  useEffect(() => {
    if (!uri) return
    // Turns false when the address changes or the component leaves, so a late answer about an
    // earlier file cannot clear the newer one.
    let isHere = true
    // A check that fails counts as “there”: the file is dropped only on a plain no, not on an
    // error.
    void isFileThere(uri)
      .catch(() => true)
      .then(isThere => isHere && !isThere && set(undefined))
    return () => {
      isHere = false
    }
  }, [uri])
  // Without a file this is both the spoken and the visible text. With one, the button shows the
  // file's name, and the spoken label joins the name with this invitation.
  const label = file ? t`Choose another file` : t`Choose the file`
  return (
    <View style={[alignStart, a.pt_sm]}>
      <TextField.LabelText>{t`What buyers get`}</TextField.LabelText>
      <Button
        testID="fileToSell"
        label={file ? listed([file.fileName, label]) : label}
        color="secondary"
        size="small"
        disabled={isBusy}
        onPress={() =>
          once(async () => {
            // Without a result the file chosen before stays in place.
            const picked = await pick()
            if (picked) set(picked)
          })
        }
      >
        <ButtonIcon icon={Download} position="left" />
        <ButtonText numberOfLines={1}>{file ? isolated(file.fileName) : label}</ButtonText>
      </Button>
    </View>
  )
}
