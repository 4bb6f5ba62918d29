/*
 * Provides the rows for following, muting and blocking somebody, and the hook that finds how the
 * signed-in player stands to them. The follow and mute rows hold no state of their own: they show
 * what they are given and hand back the state that is wanted. The block row does its own work,
 * from the question to the toast, and tells its parent when a block has succeeded and when it is
 * finished.
 */
import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {CircleBanSign_Stroke2_Corner0_Rounded as Ban} from '@/components/icons/CircleBanSign'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import {SheetRow} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {messageOf} from '@/lib/errors/log'
import {isolated} from '@/lib/strings/text'
import type {SigPerson} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import {logger} from '@/logger'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useProfileBlockMutationQueue} from '@/state/people/queries/profile/block'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAgent} from '@/state/session'

const BLOCK_TINT = 'rgba(220,80,70,1)'

interface FollowRowProps {
  name: string
  /** The player follows them. */
  you: boolean
  /**
   * Disables the row, so that a tap cannot start a second change or act on a relation not yet
   * known.
   */
  pending: boolean
  /**
   * Gets the state that is wanted, not the present one: a tap on somebody already followed passes
   * false.
   */
  onPress: (follow: boolean) => void
}

export function FollowRow({name, you, pending, onPress}: FollowRowProps) {
  const {t} = useLingui()
  const who = isolated(name)
  return (
    <SheetRow
      testID="sigPersonFollow"
      icon={you ? Check : PersonPlus}
      label={you ? t`You follow ${who}` : t`Follow ${who}`}
      value={you ? t`Following` : undefined}
      hint={you ? t`Stops following them` : t`You will then find them among your friends`}
      chevron={false}
      disabled={pending}
      onPress={() => onPress(!you)}
    />
  )
}

interface MuteRowProps {
  name: string
  muted: boolean
  /**
   * True asks for silence; the row passes the opposite of `muted`.
   */
  onPress: (mute: boolean) => void
}

export function MuteRow({name, muted, onPress}: MuteRowProps) {
  const {t} = useLingui()
  const who = isolated(name)
  return (
    <SheetRow
      testID="sigPersonMute"
      icon={muted ? Speaker : Mute}
      label={muted ? t`Hear ${who} again` : t`Mute ${who}`}
      hint={muted ? t`Their voice and their words come back` : t`Their voice and their words go`}
      chevron={false}
      onPress={() => onPress(!muted)}
    />
  )
}

/**
 * Somebody with how the player stands to them: the network tells it where their profile here does not. What the player
 * has changed since counts.
 */
export function useRelated(did: string) {
  const agent = useAgent()
  const {data: found} = useProfileQuery({did})
  // Asked only when the profile was found without a `viewer` and somebody is signed in. The
  // reader's own did is part of the key, so two accounts on one device do not share an answer.
  const {data} = useQuery({
    queryKey: ['sig-relation', agent.did, did],
    // A query function may not resolve to undefined, so a missing relation becomes an empty
    // object. To the sheet that means "not followed", whereas undefined means "not known".
    queryFn: async () => (await agent.getProfile({actor: did})).data.viewer ?? {},
    enabled: !!found && !found.viewer && !!agent.did,
    retry: false,
  })
  // Before a profile is found, a bare one with the did takes its place, so the hook has an object
  // to work on in every render. The profile's own `viewer` goes before the one asked for
  // separately.
  return useProfileShadow({...(found ?? {did, handle: ''}), viewer: found?.viewer ?? data})
}

interface BlockRowProps {
  person: SigPerson
  /**
   * Called only after a block has gone through, not when it fails, is cancelled or is lifted.
   */
  onBlocked?: (did: string) => void
  onDone: () => void
}

export function BlockRow({person, onBlocked, onDone}: BlockRowProps) {
  const {t} = useLingui()
  const haptics = useHaptics()
  const {once} = useOnce()
  const {did} = person
  const profile = useRelated(did)
  const [block, unblock] = useProfileBlockMutationQueue(profile)
  const who = isolated(sayName(person.name))
  const isBlocked = !!profile.viewer?.blocking

  const endBlock = async () => {
    try {
      await unblock()
      Toast.show(t`${who} is no longer blocked`)
    } catch (error) {
      logger.warn('sig table: unblock failed', {error: messageOf(error)})
      Toast.show(t`${who} is still blocked. Please try again.`, {type: 'error'})
    }
    // Reached after success and failure alike, because the catch does not throw again.
    onDone()
  }
  const askToBlock = async () => {
    const answer = await showNotice({
      title: t`Block ${who}?`,
      body: t`You will no longer see each other’s posts, and neither can write to the other. A match that has begun goes on.`,
      actions: [
        {key: 'block', label: t`Block`, tone: 'strong'},
        {key: 'keep', label: t`Cancel`},
      ],
    })
    // Cancelling returns before `onDone`, so the person's sheet stays open.
    if (answer !== 'block') return
    await attempt(
      async () => {
        // Awaited first, so that a rejection skips `onBlocked` and the good news and goes to the
        // handler below.
        await block()
        onBlocked?.(did)
        Toast.show(t`${who} is blocked`)
      },
      error => {
        logger.warn('sig table: block failed', {error: messageOf(error)})
        Toast.show(t`${who} could not be blocked. Please try again.`, {type: 'error'})
      },
    )
    onDone()
  }
  return (
    <SheetRow
      testID="sigPersonBlock"
      icon={Ban}
      label={isBlocked ? t`Unblock ${who}` : t`Block ${who}`}
      hint={t`Applies to the whole app`}
      tint={BLOCK_TINT}
      chevron={false}
      onPress={() => {
        haptics('Light')
        // Lifting a block starts at once, while setting one asks first. Both run under the same
        // guard, the question included.
        once(isBlocked ? endBlock : askToBlock)
      }}
    />
  )
}
