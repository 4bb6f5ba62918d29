/*
 * Shows the sheet about one person and carries out what can be done about them, from muting and
 * following to reporting, blocking and removal from the table. It has two pages, a menu and the
 * report, and going back leads from the second to the first. In the menu the rows settle whether
 * the reader follows this person by asking several sources in a fixed order. Actions that end the
 * sheet share one closing function, which first checks that this person is still the one asked
 * for.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {GameController_Stroke2_Corner0_Rounded as Play} from '@/components/icons/GameController'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  useSheetPages,
} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {IS_GAMES_APP} from '@/env'
import {isolated} from '@/lib/strings/text'
import {sayName} from '@/lib/voz/table/say-name'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useFriendMarks} from '@/state/voz/friends/marks'
import {useSigFollow, useSigFriendsHere} from '@/state/voz/friends/useSigFriends'
import {setMutedAt, useMutedAt} from '@/state/voz/mutes'
import {useInviteToPlay} from '@/state/voz/online/useInviteToPlay'
import {sigProfileTarget, type VozPersonTarget} from '@/state/voz/profile-target'
import {useForgetSigPlayerCard, useSigPlayerCard} from '@/state/voz/queries/players'
import {BESIDE_FROM, Beside} from './Beside'
import {PersonHead} from './PersonHead'
import {compactProfile} from './ProfileHero'
import {BlockRow, FollowRow, MuteRow, useRelated} from './person-rows'
import {ReportPage} from './ReportPage'

/** Of the window's height, where the sheet rests while the profile stands above its rows. */
const MENU_REST_SHARE = 0.62

interface Props {
  /**
   * Null closes the sheet.
   */
  target: VozPersonTarget | null
  onClose: () => void
}

/** Somebody at the tables, and what can be done about them. */
export function PersonSheet({target, onClose}: Props) {
  const {width, height} = useWindowDimensions()
  // Outlives `target`: when that becomes null, the closing sheet still has somebody to show.
  const [last, setLast] = useState(target)
  const [page, setPage] = useSheetPages<'menu' | 'report'>(!!target, 'menu')
  // Setting state while rendering makes React start this component again before its children are
  // drawn, so the new person never appears on the old one's report page. The comparison is by
  // identity, so another object for the same person also leads back to the menu.
  if (target && target !== last) {
    setLast(target)
    setPage('menu')
  }
  // Nobody has been asked for yet. This stands below the hooks because they must run in every
  // render.
  if (!last) return null
  const isWide = width >= BESIDE_FROM
  // What was asked for here may be answered when somebody else's sheet is open.
  const done = () => {
    // `last` is the person of the render that made this function. If a block of A is answered
    // after B was opened, `last` is still A, the comparison fails and B's sheet stays open.
    if (sigProfileTarget() === last) onClose()
  }
  return (
    <MirvakSheet
      open={!!target}
      onClose={onClose}
      onBack={page === 'report' ? () => setPage('menu') : undefined}
      label={sayName(last.name)}
      tone="dusk"
      rest={isWide || page === 'report' ? undefined : Math.round(height * MENU_REST_SHARE)}
      resetKey={last}
      testID="sigPersonSheet"
    >
      {page === 'menu' ? (
        <Menu
          key={last.did}
          person={last}
          isWide={isWide}
          isCompact={compactProfile(height)}
          onReport={() => setPage('report')}
          onDone={done}
        />
      ) : (
        <ReportPage person={last} isWide={isWide} onDone={done} />
      )}
    </MirvakSheet>
  )
}

interface MenuProps {
  person: VozPersonTarget
  isWide: boolean
  isCompact: boolean
  onReport: () => void
  /**
   * Closes the sheet unless another person's has taken its place.
   */
  onDone: () => void
}

/**
 * The sheet keys this by `did`, so hook state in here and in the rows starts afresh with each
 * person.
 */
function Menu({person, isWide, isCompact, onReport, onDone}: MenuProps) {
  const {t} = useLingui()
  const {rtl} = useReading()
  const me = useSession().currentAccount?.did
  const card = useSigPlayerCard({did: person.did, enabled: !!me})
  return (
    <SheetScroll fit>
      <SheetHead title={t`Player`} />
      <Beside
        on={isWide}
        rtl={rtl}
        head={<PersonHead person={person} card={card} isCompact={isCompact} />}
      >
        {me && <Rows person={person} me={me} onReport={onReport} onDone={onDone} />}
      </Beside>
    </SheetScroll>
  )
}

/**
 * The menu draws the rows only for somebody signed in, so `me` is a plain string and the hooks
 * that need it run without a check.
 */
type RowsProps = Pick<MenuProps, 'person' | 'onReport' | 'onDone'> & {me: string}

function Rows({person, me, onReport, onDone}: RowsProps) {
  const {t} = useLingui()
  const {did, at} = person
  const haptics = useHaptics()
  const {once} = useOnce()
  const {follow, unfollow} = useSigFollow()
  const forgetCard = useForgetSigPlayerCard()
  const invite = useInviteToPlay()
  const {data, isPending} = useSigPlayerCard({did, enabled: true})
  const {viewer: relation} = useRelated(did)
  const mark = useFriendMarks(me).get(did)
  const friend = useSigFriendsHere(me).people.find(other => other.did === did)
  const isMuted = useMutedAt(at?.code).has(did)
  const isBlocked = useIsBlocked()(did)
  // Four sources can tell of the follow, and the first that has an answer wins: the mark, the
  // friends' list, this card, then the relation from the profile. `??` lets false count as an
  // answer, so a mark with `you: false` beats a card that still says `following: true`.
  const known = data?.kind === 'card' ? data.card.follow : undefined
  // Not everybody has a card here: whoever is followed already is not followed twice.
  const told = mark?.you ?? friend?.you ?? known?.following ?? (relation && !!relation.following)
  // With no answer from any source this is false, but the follow row stays disabled as long as the
  // card is pending, so nobody is followed on a guess.
  const you = !!told
  // Takes both directions: the reader follows them and they follow the reader. The invitation
  // below depends on it.
  const isFriend = you && (friend?.them ?? known?.followedBy ?? !!relation?.followedBy)
  const name = sayName(person.name)
  const who = isolated(name)

  const changeFollow = async (wanted: boolean) => {
    // Matters only for unfollowing. When neither source has it, the field is left out of the call.
    const rkey = friend?.rkey ?? known?.rkey
    const isDone = await (wanted ? follow(person) : unfollow({...person, ...(rkey && {rkey})}))
    if (!isDone) Toast.show(t`That did not work. Please try again.`, {type: 'error'})
  }
  const mute = (wanted: boolean) => {
    haptics('Light')
    if (at) setMutedAt(at.code, did, wanted)
    onDone()
  }
  const askToRemove = async () => {
    const answer = await showNotice({
      title: t`Remove ${who} from the table?`,
      body: t`The house plays on for them, or their seat becomes free.`,
      actions: [
        {key: 'remove', label: t`Remove`, tone: 'strong'},
        {key: 'keep', label: t`Cancel`},
      ],
    })
    // Any other answer leaves the sheet open and the seat as it is.
    if (answer !== 'remove') return
    haptics('Medium')
    at?.kick?.(did)
    onDone()
  }
  // Muting and removal need somebody still at the table; the invitation needs somebody who is at
  // none or has departed. So the rows for muting and inviting never stand together.
  return (
    <SheetGroup>
      {at && !at.departed && <MuteRow name={name} muted={isMuted} onPress={mute} />}
      {IS_GAMES_APP && isFriend && !isBlocked && (!at || at.departed) && (
        <SheetRow
          testID="sigPersonInvite"
          icon={Play}
          label={t`Play with ${who}`}
          hint={t`Invites them to your table`}
          chevron={false}
          onPress={() => {
            haptics('Light')
            onDone()
            invite(person)
          }}
        />
      )}
      <FollowRow
        name={name}
        you={you}
        pending={!!mark?.pending || (told === undefined && isPending)}
        onPress={wanted => void changeFollow(wanted)}
      />
      <SheetRow
        testID="sigPersonReport"
        icon={Flag}
        label={t`Report ${who}`}
        hint={t`Asks what happened`}
        onPress={onReport}
      />
      <BlockRow
        person={person}
        onBlocked={() => {
          // Runs once a block has succeeded. At a table the person is muted as well; unblocking
          // does not come through here and leaves that mute in place.
          forgetCard(did)
          if (at) setMutedAt(at.code, did, true)
        }}
        onDone={onDone}
      />
      {at?.kick && !at.departed && (
        <SheetRow
          testID="sigPersonKick"
          icon={PersonX}
          label={t`Remove from the table`}
          hint={t`Asks first`}
          chevron={false}
          onPress={() => once(askToRemove)}
        />
      )}
    </SheetGroup>
  )
}
