/*
 * Gathers a button for each kind of profile that can be opened: a few fixed ones and two for each
 * friend of the current account. The profile buttons pass a described target to `openSigProfile`,
 * while the friends sheet is opened by state held here.
 */
import {useState} from 'react'
import {Button, ButtonText} from '@/components/Button/Button'
import {FriendsSheet} from '@/components/voz/people/FriendsSheet'
import {ProfileAvatarButton} from '@/components/voz/people/ProfileAvatar'
import {useSession} from '@/state/session'
import {useSigFriends} from '@/state/voz/friends/useSigFriends'
import {openSigProfile} from '@/state/voz/profile-target'
import {Line} from '../pieces'

/**
 * The table that the friends are shown at; `kick` is added where it is used and does nothing.
 */
const at = {game: 'sig' as const, code: 'TEAA', owner: null, departed: false, heard: () => []}

/** Everybody whom one can meet at a table, and the settings. */
export function Players() {
  // Undefined when no account is signed in, and passed on to the friends hook as it is.
  const me = useSession().currentAccount?.did
  const {people} = useSigFriends({me, enabled: true, inSight: false})
  const [isOpen, setOpen] = useState(false)
  const friends = () => setOpen(true)
  const lesson = () => {}
  // Keyed by label, so the keys of the buttons are unique; a later entry with the same label
  // replaces the earlier one.
  const samples: Record<string, () => void> = {
    Friends: friends,
    House: () => openSigProfile({kind: 'house', house: {name: 'Salka', level: 2, skin: 3}}),
    'At a match': () => openSigProfile({kind: 'settings', atGame: 'mound', lesson}),
  }
  // Each person comes once without a table and once with one: two friends with different names
  // make 3 + 4 = 7 buttons.
  for (const {name, did, avatar} of people) {
    samples[name] = () => openSigProfile({kind: 'person', name, did, avatar})
    samples[`${name}, at a table`] = () =>
      openSigProfile({kind: 'person', name, did, avatar, at: {...at, kick() {}}})
  }
  return (
    <>
      <Line>
        <ProfileAvatarButton face={null} lesson={lesson} friends={friends} />
        {Object.entries(samples).map(([label, open]) => (
          <Button key={label} label={label} size="tiny" color="secondary" onPress={open}>
            <ButtonText>{label}</ButtonText>
          </Button>
        ))}
      </Line>
      <FriendsSheet open={isOpen} onClose={() => setOpen(false)} />
    </>
  )
}
