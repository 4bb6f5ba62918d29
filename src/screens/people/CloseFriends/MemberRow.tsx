/*
 * Draws one line for a person, with picture, name and handle, and whatever action the caller puts
 * at its end. MemberRow loads the profile by did and hands PersonLine a button that removes the
 * person; PersonLine itself loads nothing. Both take the shown name from nameOf, so the button's
 * label and the line agree.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useOnce} from '@/base/useOnce'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, statusColors, statusTint, useTheme} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {STALE} from '@/state/queries'

/** Somebody on a list, and the way off it. */
export function MemberRow({did, onRemove}: {did: string; onRemove: () => Promise<unknown>}) {
  const {t} = useLingui()
  const theme = useTheme()
  const {data} = useProfileQuery({did, staleTime: STALE.MINUTES.FIVE})
  // The press goes through once instead of calling onRemove directly, and isBusy both disables and
  // dims the button, so the row shows that a removal is under way.
  const {isBusy, once} = useOnce()
  const name = nameOf(did, data)
  return (
    <PersonLine did={did} profile={data}>
      <Pressable
        role="button"
        accessibilityLabel={t`Remove ${name}`}
        hitSlop={8}
        disabled={isBusy}
        onPress={() => once(onRemove)}
        style={({pressed}) => [
          a.px_md,
          a.py_xs,
          a.rounded_full,
          {backgroundColor: statusTint(theme, 'danger')},
          (pressed || isBusy) && {opacity: 0.6},
        ]}
      >
        <Text style={[a.text_sm, a.font_semi_bold, {color: statusColors(theme).danger}]}>
          {t`Remove`}
        </Text>
      </Pressable>
    </PersonLine>
  )
}

type Profile = Pick<AnyProfileView, 'handle' | 'displayName' | 'avatar'>

/**
 * Tries display name, handle and did in that order. Because of ||, an empty display name counts as
 * missing too: {displayName: '', handle: 'lea.example'} gives the handle. Until the profile has
 * loaded, the did stands in.
 */
export const nameOf = (did: string, profile: Profile | undefined) =>
  sanitizeDisplayName(profile?.displayName || profile?.handle || did)

interface LineProps {
  did: string
  profile: Profile | undefined
  /** What stands at the end. */
  children: ReactNode
}

/**
 * The line can be drawn before the profile is there: the name is then the did, and the handle's
 * line is left out. The middle column takes the free width, and its minWidth of 0 lets a long name
 * be cut to one line instead of pushing the children off the end.
 */
export function PersonLine({did, profile, children}: LineProps) {
  const {atoms} = useTheme()
  const {row} = useReading()
  const name = nameOf(did, profile)
  return (
    <View
      style={[
        row,
        a.align_center,
        a.gap_md,
        a.mx_lg,
        a.py_md,
        atoms.border_contrast_low,
        {borderBottomWidth: StyleSheet.hairlineWidth},
      ]}
    >
      <UserAvatar avatar={profile?.avatar} name={name} size={40} />
      <View style={[a.flex_1, {minWidth: 0}]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {name}
        </Text>
        {profile?.handle && (
          <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {displayHandle(profile.handle)}
          </Text>
        )}
      </View>
      {children}
    </View>
  )
}
