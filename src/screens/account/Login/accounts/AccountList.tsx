/*
 * Lists the saved accounts as rows to press, with a last row for signing in to another one. The
 * accounts come from the session and are there at once; the profiles come from a query and add
 * name, picture and badge when they arrive. `AccountRow` merges the two, and `Row` gives both
 * kinds of row the same press behaviour and height. Choosing is left to the caller, who reports
 * progress back through `pendingDid`.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {type SessionAccount, useSession} from '@/state/session'

interface Props {
  /**
   * Gets the account as the session holds it, not the profile that was fetched for the row.
   */
  onSelectAccount: (account: SessionAccount) => void
  onSelectOther: () => void
  /** The account that is being switched to. */
  pendingDid?: string
}

/** The accounts that have signed in on this phone. */
export function AccountList({onSelectAccount, onSelectOther, pendingDid}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {accounts, currentAccount} = useSession()
  // The parameter is called `handles` but is given DIDs. A DID stays the same when a handle
  // changes, so the profiles can be matched to the accounts by it below.
  const {data} = useProfilesQuery({handles: accounts.map(({did}) => did)})
  return (
    <View testID="accountList" style={[a.rounded_xl, a.overflow_hidden, atoms.bg_contrast_25]}>
      {accounts.map(account => (
        <AccountRow
          key={account.did}
          account={account}
          profile={data?.profiles.find(({did}) => did === account.did)}
          isCurrent={account.did === currentAccount?.did}
          isPending={account.did === pendingDid}
          onPress={() => onSelectAccount(account)}
        />
      ))}
      <Row label={t`Sign in to another account`} onPress={onSelectOther}>
        <View
          style={[a.align_center, a.justify_center, a.rounded_full, atoms.bg_contrast_50, FACE]}
        >
          <Plus size="md" fill={atoms.text.color} />
        </View>
        <Text style={[a.flex_1, a.text_md, a.font_semi_bold]}>
          <Trans>Another account</Trans>
        </Text>
      </Row>
    </View>
  )
}

/**
 * Shared by the avatar and the circle with the plus, so that the texts of all rows begin at the
 * same distance from the edge.
 */
const FACE = {width: 44, height: 44}

interface AccountRowProps {
  account: SessionAccount
  /**
   * Missing while the query runs, and for an account that the answer leaves out. The row has to
   * work without it.
   */
  profile?: ProfileViewDetailed
  isCurrent: boolean
  isPending: boolean
  onPress: () => void
}

function AccountRow({account, profile, isCurrent, isPending, onPress}: AccountRowProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  // The fetched handle wins over the saved one, which may be out of date.
  const handle = profile?.handle ?? account.handle
  // `||` and not `??`, because a display name that is empty after cleaning must also give way to
  // the handle. The same name goes into the label, so what is read out matches what is seen.
  const name = sanitizeDisplayName(profile?.displayName) || displayHandle(handle, '')
  // At the end of the row the loader comes before the tick: an account that is both current and
  // pending shows the loader. A row that is neither gets the chevron.
  return (
    <Row label={t`Continue as ${name}`} onPress={onPress}>
      <UserAvatar size={FACE.width} avatar={profile?.avatar} name={name} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <View style={[reading.row, a.align_center, a.gap_xs]}>
          <Text emoji numberOfLines={1} style={[a.flex_shrink, a.text_md, a.font_semi_bold]}>
            {name}
          </Text>
          {profile && <ProfileBadge profile={profile} />}
        </View>
        <Text numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
          {displayHandle(handle)}
        </Text>
      </View>
      {isPending ? (
        <Loader size="md" />
      ) : isCurrent ? (
        <Check size="md" fill={palette.primary_500} />
      ) : (
        <RowChevron />
      )}
    </Row>
  )
}

/**
 * `label` is what a screen reader says for the whole row, so it has to make sense without the
 * children.
 */
interface RowProps {
  label: string
  onPress: () => void
  children: React.ReactNode
}

/**
 * The height is a minimum, so larger text can make a row grow. The pressed colour reaches the
 * edges, and the list's rounded corners clip it.
 */
function Row({label, onPress, children}: RowProps) {
  const {atoms} = useTheme()
  const row = useRow()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        {minHeight: 68},
        pressed && atoms.bg_contrast_50,
      ]}
    >
      {children}
    </Pressable>
  )
}
