import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useOnce} from '@/base/useOnce'
import {ArrowShareRight_Stroke2_Corner2_Rounded as Share} from '@/components/icons/ArrowShareRight'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {callOf} from '@/components/live/Speaker'
import {
  SHEET,
  SheetButton,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  useSheetInk,
} from '@/components/MirvakSheet'
import {useGlobalReportDialogControl} from '@/components/moderation/report/ReportDialog'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {isUnderRules} from '@/lib/live/rights'
import {displayHandle} from '@/lib/strings/handles'
import {useMaybeProfileShadow, useProfileShadow} from '@/state/cache/profile-shadow'
import {useIsLeading} from '@/state/live/useIsLeading'
import {RESTS_MS} from '@/state/orders/kept-confirm'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useFollowMethods} from '@/state/people/useFollowMethods'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRequireAuth, useSession} from '@/state/session'
import {push} from '@/state/shell/navigation/ref'
import {Muted} from '../tools/Muted'
import {useRules} from './useRules'

export interface PersonPageProps {
  did: string
  streamId: string | undefined
  isHost: boolean
  hostDid: string | undefined
  onShare: () => void
  /** What opens a page over the room goes through it. */
  leaving?: (open: () => void) => unknown
  onClose: () => void
}

const FACE = 84

/** Who somebody is, and what one can do with them here. */
export function PersonPage(props: PersonPageProps) {
  const {did, streamId, isHost, hostDid, onShare, leaving = open => open(), onClose} = props
  const {t} = useLingui()
  const {quiet} = useSheetInk()
  const {data} = useProfileQuery({did})
  const profile = useMaybeProfileShadow(data)
  const {open: report} = useGlobalReportDialogControl()
  const requireAuth = useRequireAuth()
  const ownDid = useSession().currentAccount?.did
  const isOwn = ownDid === did
  const isLeading = useIsLeading(streamId, isHost)
  const name = callOf(profile)
  const rules = useRules({did, name, streamId, isHost, handle: profile?.handle ?? ''})
  const mayRule = isLeading && isUnderRules(did, ownDid, hostDid)
  /** The sheet is out of the way of what comes. */
  const leading = (act: () => void) => () => {
    onClose()
    act()
  }

  return (
    <SheetScroll fit>
      <SheetHead title={name} />
      <View style={[a.align_center, a.gap_sm, {paddingTop: 4, paddingBottom: 18}]}>
        <UserAvatar noBorder size={FACE} avatar={profile?.avatar} name={name} />
        <Text numberOfLines={1} style={{color: quiet, fontSize: 15, lineHeight: 20}}>
          {profile ? displayHandle(profile.handle) : ' '}
        </Text>
      </View>
      {profile && !isOwn && <FollowThem profile={profile} />}
      <SheetGroup>
        <SheetRow
          icon={Person}
          label={t`Profile`}
          testID="livePersonProfile"
          onPress={leading(() => leaving(() => push('Profile', {name: did})))}
        />
        <SheetRow
          icon={Share}
          chevron={false}
          label={t`Share the live`}
          onPress={leading(onShare)}
        />
        {mayRule &&
          rules.map(({key, act, ...row}) => (
            <SheetRow
              key={key}
              testID={`livePerson-${key}`}
              chevron={false}
              onPress={leading(act)}
              {...row}
            />
          ))}
        {profile && !isOwn && (
          <SheetRow
            icon={Flag}
            chevron={false}
            label={t`Report`}
            onPress={leading(() =>
              requireAuth(() =>
                report({subject: {...profile, $type: 'app.zudi.actor.defs#profileViewDetailed'}}),
              ),
            )}
          />
        )}
      </SheetGroup>
      {/* The host has them among the tools, which a moderator hasn't. */}
      {isLeading && !isHost && did === hostDid && !!streamId && <Muted streamId={streamId} />}
    </SheetScroll>
  )
}

function FollowThem({profile: held}: {profile: AnyProfileView}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {once} = useOnce({rests: RESTS_MS})
  const profile = useProfileShadow(held)
  const {follow, unfollow} = useFollowMethods({profile, logContext: 'LiveRoom'})
  const {following, blocking, blockedBy, blockingByList} = profile.viewer ?? {}
  if (blocking || blockedBy || blockingByList) return null
  const press = () =>
    once(async () => {
      haptic('Light')
      if (following) unfollow()
      else follow()
    })
  return (
    <SheetButton
      testID="livePersonFollow"
      tone={following ? 'quiet' : 'strong'}
      label={following ? t`Following` : t`Follow`}
      onPress={press}
      style={{marginBottom: SHEET.BUTTON_TOP}}
    />
  )
}
