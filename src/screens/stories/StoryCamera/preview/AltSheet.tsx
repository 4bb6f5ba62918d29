/*
 * A sheet with one field for the description of a photo. The text belongs to the caller: each
 * change goes out through onChange and returns as altText. Done therefore has nothing to save and
 * only closes, and closing the sheet in another way keeps what was typed, too.
 */
import {useLingui} from '@lingui/react/macro'
import {
  MirvakSheet,
  SheetButton,
  SheetField,
  SheetScroll,
  useSheetHead,
} from '@/components/MirvakSheet'
import {MAX_ALT_TEXT} from '@/lib/posts/limits'

interface Props {
  altText: string
  onChange: (altText: string) => void
  onClose: () => void
}

/** Describes a photo for those who can't see it. */
export function AltSheet({open, ...rest}: Props & {open: boolean}) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} onClose={rest.onClose} label={t`Describe the photo`}>
      <Description {...rest} />
    </MirvakSheet>
  )
}

/**
 * Kept apart from AltSheet, so that useSheetHead runs inside the sheet.
 */
function Description({altText, onChange, onClose}: Props) {
  const {t} = useLingui()
  useSheetHead(t`Describe the photo`)
  return (
    <SheetScroll fit>
      <SheetField
        testID="altText"
        multiline
        autoFocus
        value={altText}
        placeholder={t`What can be seen`}
        note={t`Goes with the post, for people who can’t see the photo.`}
        maxLength={MAX_ALT_TEXT}
        onChangeText={onChange}
      />
      <SheetButton tone="strong" label={t`Done`} onPress={onClose} style={{marginTop: 12}} />
    </SheetScroll>
  )
}
