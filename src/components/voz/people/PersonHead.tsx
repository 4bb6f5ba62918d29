/*
 * Draws the top of a person's sheet from two sources: the name and face that the caller already
 * holds, and the player card that a query brings later. The hero stands from the first render and
 * takes over the card's name, picture, joining day and rank once there is a card. The tiles keep
 * their places while the query is pending, and a retry button is offered when it failed and left
 * no data.
 */
import {useLingui} from '@lingui/react/macro'
import type {SigPlayerCard, SigPresence} from '@/lib/voz/api/players'
import {sayName} from '@/lib/voz/table/say-name'
import type {VozPersonTarget} from '@/state/voz/profile-target'
import type {useSigPlayerCard} from '@/state/voz/queries/players'
import {ProfileHero} from './ProfileHero'
import {ProfileCountsRow, ProfileRetry, ProfileScores} from './scores'

interface Props {
  person: Pick<VozPersonTarget, 'did' | 'name' | 'avatar' | 'at'>
  card: Pick<ReturnType<typeof useSigPlayerCard>, 'data' | 'isError' | 'isPending' | 'refetch'>
  isCompact: boolean
}

/** Somebody's name and face at once, and their figures as soon as they are there. */
export function PersonHead({person, card, isCompact}: Props) {
  const {t} = useLingui()
  const {data, isError, isPending, refetch} = card
  // An answer of another kind than 'card' leaves this undefined: the caller's name and face stay,
  // and no figures are drawn.
  const found = data?.kind === 'card' ? data.card : undefined
  const presence = usePresenceWords()
  const all = found?.record.all
  // False without a table and once they have departed. While it is true, a status of 'offline' is
  // passed over, and the note falls back to whether they follow the reader.
  const isHere = !!person.at && !person.at.departed
  return (
    <>
      <ProfileHero
        label={sayName(person.name)}
        did={person.did}
        name={found?.name || person.name}
        avatar={found?.avatar || person.avatar}
        since={found?.since}
        numbers={all}
        note={found && presence(found, isHere)}
        compact={isCompact}
      />
      {found?.counts && <ProfileCountsRow counts={found.counts} compact={isCompact} />}
      {(all || (isPending && !isError)) && (
        <ProfileScores numbers={all && {...all, stats: found?.stats}} compact={isCompact} />
      )}
      {isError && !data && (
        <ProfileRetry label={t`Load the figures again`} onPress={() => void refetch()} />
      )}
    </>
  )
}

/** Whether a friend is here now; of others, whether they follow the reader. */
function usePresenceWords() {
  const {t} = useLingui()
  const words: Record<SigPresence, string> = {
    playing: t`Playing now`,
    online: t({message: 'Online', context: 'A person'}),
    offline: t`Offline`,
  }
  // The service does not see who sits in a room on somebody's phone.
  return ({status, follow}: SigPlayerCard, isHere: boolean) =>
    status && !(isHere && status === 'offline')
      ? words[status]
      : follow?.followedBy
        ? t`Follows you`
        : undefined
}
