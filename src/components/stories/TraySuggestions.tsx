/*
 * Fills the tray with the reader's own item and with suggested people who can be followed in
 * place. One list of entries feeds both the row and FlightFaces, so places and ids agree between
 * what is drawn and what flies. A press on a suggestion's button runs `follow`, which reports
 * success to TraySuggestions, and the person leaves the list; a press on the face opens the
 * profile.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useStandsStill} from '@/components/controls/useStandsStill'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useFollowPress} from '@/components/people/useFollowPress'
import {nameOf} from '@/components/posts/open-post'
import {chooseSuggested, type Person} from '@/lib/people/suggested'
import type {StoryAuthorSummary} from '@/lib/stories/api/stories'
import {nameOrHandle} from '@/lib/strings/display-names'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {useGetSuggestedUsersQuery} from '@/state/people/queries/graph/suggested-users'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {FlightFaces} from './handover'
import {OwnItem} from './OwnItem'
import {StoryFace} from './StoryFace'
import {TrayButton} from './TrayButton'
import {TrayItem, TrayRow} from './TrayRow'
import {useTrayStyles} from './tray-styles'

/** People to follow, without those whom the reader follows already. */
export function useSuggestedPeople() {
  const {data} = useGetSuggestedUsersQuery({})
  const people = chooseSuggested([data?.actors ?? []], useModerationOpts())
  // A person without viewer data stays in the list, since only a present `following` drops them.
  return {people: people.filter(({viewer}) => !viewer?.following)}
}

interface Props {
  own?: StoryAuthorSummary
  onCamera: () => void
}

/** Stands in the tray while nobody has a story: people who may have one soon. */
export function TraySuggestions({own, onCamera}: Props) {
  const {people} = useSuggestedPeople()
  // Kept apart from the query, so that a followed person goes at once, whatever its data still
  // says.
  const [followed, setFollowed] = useState<readonly string[]>([])
  // The null at the head stands for the reader and becomes 'you' as key and did. With two people
  // of whom one was just followed, two entries remain, at places 0 and 1.
  const entries = [null, ...people.filter(({did}) => !followed.includes(did))]
  const standsStill = useStandsStill(entries.length)
  // The updater form matters: two follows that finish close together both stay in the list.
  const onFollowed = (did: string) => setFollowed(now => [...now, did])
  const faces = entries.map((person, at) =>
    person
      ? {did: person.did, at, unseen: false, plain: true, avatar: person.avatar}
      : {did: 'you', at, unseen: !!own?.hasUnread, fades: true},
  )
  return (
    <>
      <FlightFaces faces={faces} />
      <TrayRow
        entries={entries}
        keyOf={person => person?.did ?? 'you'}
        render={person =>
          person ? (
            <SuggestionItem person={person} mayFollow={standsStill} onFollowed={onFollowed} />
          ) : (
            <OwnItem story={own} onCamera={onCamera} />
          )
        }
      />
    </>
  )
}

interface SuggestionProps {
  person: Person
  mayFollow: () => boolean
  onFollowed: (did: string) => void
}

function SuggestionItem({person, mayFollow, onFollowed}: SuggestionProps) {
  const {t} = useLingui()
  const {m} = useTrayStyles()
  const navigation = useNavigationDeduped()
  const {did, avatar} = person
  const name = nameOrHandle(person) ?? ''
  const {isFollowing, press} = useFollowPress(useProfileShadow(person), 'StoryTray')
  const follow = async () => {
    // The order counts: for somebody already followed, or when `mayFollow` refuses, `press` isn't
    // called at all. The person is taken out only after it resolves to something truthy.
    if (!isFollowing && mayFollow() && (await press())) onFollowed(did)
  }
  return (
    <TrayItem
      label={name}
      name={name}
      onPress={() => navigation.push('Profile', {name: nameOf(person)})}
      seated={
        <TrayButton
          round
          icon={isFollowing ? Check : Plus}
          label={t`Follow ${name}`}
          onPress={() => void follow()}
        />
      }
    >
      <StoryFace plain did={did} avatar={avatar} ring={m.ring} />
    </TrayItem>
  )
}
