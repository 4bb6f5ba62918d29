/*
 * Shows the banner and the avatar of a profile under edit, each in a field that reports a new
 * picture or its removal. What is drawn comes from the form first, and from the saved profile
 * where the form holds nothing. No state is kept here: each change goes up through onChange, and
 * it is seen only once the form prop carries it.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {PictureField} from '@/components/edit-sheet/PictureField'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {BANNER_RATIO} from '../header/Banner'
import {AVATAR, RING} from '../header/measures'
import type {ProfileForm} from './form'

interface Props {
  profile: ProfileViewDetailed
  form: ProfileForm
  /**
   * Carries just the one key that changed, so the receiver has to merge it into its form. A key
   * set to undefined means back to what is saved, and must overwrite an earlier pick.
   */
  onChange: (picked: Pick<ProfileForm, 'avatar' | 'banner'>) => void
}

/** Banner and picture as the profile shows them. */
export function EditablePictures({profile, form, onChange}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  // Undefined means untouched, so the saved banner shows. Null means taken away: `?.` turns it
  // into undefined and the field counts as empty. With `??` in place of this test, null would
  // bring the saved banner back.
  const banner = form.banner === undefined ? profile.banner : form.banner?.path
  const avatar = form.avatar === undefined ? profile.avatar : form.avatar?.path
  return (
    <View style={styles.wide}>
      <PictureField
        testID="changeBannerBtn"
        label={t`Change the banner`}
        crop={{shape: 'rectangle', aspectRatio: BANNER_RATIO}}
        hasPicture={!!banner}
        signInset={12}
        onChange={picture => onChange({banner: picture ?? gone(profile.banner)})}
      >
        <View style={[a.w_full, {aspectRatio: BANNER_RATIO, backgroundColor: palette.primary_50}]}>
          {banner && (
            <Image
              accessibilityIgnoresInvertColors
              source={banner}
              style={StyleSheet.absoluteFill}
            />
          )}
        </View>
      </PictureField>
      <View style={[reading.selfStart, {marginTop: -AVATAR / 2, marginHorizontal: EDGE}]}>
        <PictureField
          testID="changeAvatarBtn"
          label={t`Change your picture`}
          crop={{shape: 'circle', aspectRatio: 1}}
          hasPicture={!!avatar}
          signInset={0}
          onChange={picture => onChange({avatar: picture ?? gone(profile.avatar)})}
        >
          <View style={[a.rounded_full, atoms.bg, {padding: RING}]}>
            <UserAvatar
              size={AVATAR}
              avatar={avatar}
              name={form.displayName.trim() || profile.handle}
            />
          </View>
        </PictureField>
      </View>
    </View>
  )
}

/** Whoever takes away what was not saved yet has changed nothing. */
const gone = (saved: string | undefined) => (saved ? null : undefined)

/**
 * Taken off at the sides for the banner and given back around the avatar, which so stays in line
 * with the content outside.
 */
const EDGE = tokens.space.xl
const styles = StyleSheet.create({
  // The banner reaches from edge to edge, up to the bar.
  wide: {marginHorizontal: -EDGE, marginTop: -EDGE},
})
