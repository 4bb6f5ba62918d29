/*
 * Shows the player's friends in a sheet, with a search field above them, and merges friends and
 * search results into one list. `FriendsPage` holds the typed text and the dids followed during
 * the present search; `useRows` makes the rows out of them, and `useActions` gives what a row can
 * do. Without an account the page offers to sign in instead of the list.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {Error as LoadError} from '@/components/List/Error'
import {MirvakSheet, SHEET, useSheetTitle} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {ListBody} from '@/components/scroll-body/ListBody'
import {Loading} from '@/components/studio-kit/Loading'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {answersTo, foundToShow, searchKey} from '@/lib/voz/people/search'
import {useKeyboardRoom} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {catchSecondTap} from '@/state/shell/layers'
import {useFriendMarks} from '@/state/voz/friends/marks'
import {usePlayerSearch} from '@/state/voz/friends/usePlayerSearch'
import {useSigFollow, useSigFriends} from '@/state/voz/friends/useSigFriends'
import {useInviteToPlay} from '@/state/voz/online/useInviteToPlay'
import {openSigProfile} from '@/state/voz/profile-target'
import {FriendLine, type Listed} from './FriendLine'
import {FriendsSearchField} from './FriendsSearchField'
import {ProfileRetry} from './scores'

/** Of the window's height, where the sheet rests. */
const REST_SHARE = 0.8

interface Props {
  open: boolean
  onClose: () => void
}

/** The player's friends at the tables, and a search among all who play. */
export function FriendsSheet({open, onClose}: Props) {
  const {t} = useLingui()
  // The sheet rests at a share of this: a window 800 high gives 640.
  const {height} = useWindowDimensions()
  const title = t`Friends`
  return (
    <MirvakSheet
      open={open}
      onClose={onClose}
      label={title}
      tone="dusk"
      rest={Math.round(height * REST_SHARE)}
      testID="sigFriendsSheet"
    >
      <FriendsPage title={title} isOpen={open} onClose={onClose} />
    </MirvakSheet>
  )
}

interface PageProps {
  title: string
  isOpen: boolean
  onClose: () => void
}

function FriendsPage({title, isOpen, onClose}: PageProps) {
  const {t} = useLingui()
  const me = useSession().currentAccount?.did
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const {bottom} = useSafeAreaInsets()
  const keyboard = useKeyboardRoom()
  const [typed, setTyped] = useState('')
  // Who was followed among those found stays where they stand.
  const [kept, setKept] = useState<ReadonlySet<string>>(new Set())
  useSheetTitle(title)
  const {rows, isLoading, isFailed, retry} = useRows(me, isOpen, typed, kept)
  const actions = useActions(onClose)
  // Whether a follow is being written is known from these marks and not from the rows, so the list
  // gets them too, as `extraData`.
  const marks = useFriendMarks(me)

  // Has to stay below the hooks, which React needs in the same order on each render.
  if (!me) {
    return (
      <View style={{paddingTop: SHEET.HEAD_H}}>
        <Empty
          sentence={t`With an account you find your friends here, and play with them.`}
          action={{
            label: t`Sign in`,
            primary: true,
            // The sheet is told to close before the sign-in view is asked for, so that it doesn't
            // stay in front of it.
            onPress: () => {
              onClose()
              setShowLoggedOut(true)
            },
          }}
        />
      </View>
    )
  }
  // Trimmed for the sentence and for the question whether a search is on. The field and `useRows`
  // get the text as it was typed.
  const text = typed.trim()
  // Stands where the list has no rows: placeholders while friends or search load, then the error
  // if one of them failed, and else a sentence that depends on whether something was typed.
  const nobody = isLoading ? (
    <View style={{paddingHorizontal: SHEET.SIDE}}>
      <Loading rows={5} leading="face" />
    </View>
  ) : isFailed ? (
    <LoadError onRetry={retry} />
  ) : (
    <Empty
      sentence={
        text
          ? t`Nobody found for “${text}”`
          : t`Nobody yet. Search for somebody you know, and follow them.`
      }
    />
  )
  // The same states for a list that already has rows. With the friends there and the search still
  // running, the friends stay and one placeholder follows them.
  const more = isLoading ? (
    <View style={{paddingHorizontal: SHEET.SIDE}}>
      <Loading rows={1} leading="face" />
    </View>
  ) : isFailed ? (
    <ProfileRetry label={t`Try again`} onPress={retry} />
  ) : undefined
  return (
    <View style={[a.flex_1, {paddingTop: SHEET.HEAD_H}]}>
      <FriendsSearchField
        value={typed}
        onChange={next => {
          setTyped(next)
          // Another text is another search, so nobody has to be held in place for the old one.
          setKept(new Set())
        }}
      />
      <ListBody
        data={rows}
        extraData={marks}
        keyExtractor={({did}) => did}
        keyboardDismissMode="on-drag"
        contentContainerStyle={{paddingBottom: Math.max(bottom, 16) + keyboard}}
        ListEmptyComponent={nobody}
        ListFooterComponent={rows.length > 0 ? more : undefined}
        renderItem={({item}) => (
          <FriendLine
            person={item}
            isPending={!!marks.get(item.did)?.pending}
            onOpen={() => actions.open(item)}
            onPlay={() => actions.play(item)}
            onFollow={() => {
              // Noted before the follow is sent, so that the row is already held when the friends
              // change. Without a text there is no search whose order could be kept. The set is
              // copied, as React would not see a change inside the old one.
              if (text) setKept(new Set(kept).add(item.did))
              void actions.follow(item)
            }}
          />
        )}
      />
    </View>
  )
}

/** The friends whom the typed name means, and below them whoever else plays under it. */
function useRows(
  me: string | undefined,
  isOpen: boolean,
  typed: string,
  kept: ReadonlySet<string>,
) {
  const friends = useSigFriends({me, enabled: isOpen, inSight: isOpen})
  const isBlocked = useIsBlocked()
  // Without an account the search gets no text, whatever was typed.
  const found = usePlayerSearch(me ? typed : '')
  const key = searchKey(typed)
  const people = friends.people.filter(({did}) => !isBlocked(did))
  const known = new Map(people.map(friend => [friend.did, friend]))
  // The viewer is taken out. Where a found person is known too, the friend's fields are laid over
  // those of the search, so the row has `you`, `them` and the status.
  const others = foundToShow(found.people, key, new Set(known.keys()), kept)
    .filter(({did}) => did !== me)
    .map(person => ({...person, ...known.get(person.did)}))
  // Whoever stands among the found is left out of the friends, so that no did comes from both
  // parts; the list uses dids as keys. If friends A and B both answer to the text and B is among
  // the found, the rows are A, then B.
  const isAmong = new Set(others.map(({did}) => did))
  const mine = people.filter(one => answersTo(one, key) && !isAmong.has(one.did))
  const rows: Listed[] = [...mine, ...others]
  return {
    rows,
    isLoading: friends.isLoading || found.isLoading,
    isFailed: friends.isFailed || found.isFailed,
    // Repeats just what failed; the part that did answer is not asked for again.
    retry() {
      if (friends.isFailed) friends.retry()
      if (found.isFailed) found.retry()
    },
  }
}

function useActions(onClose: () => void) {
  const {t} = useLingui()
  const haptics = useHaptics()
  const invite = useInviteToPlay()
  const {follow} = useSigFollow()
  return {
    // `||` and not `??`, so that an empty name gives way to the handle as well.
    open: ({did, name, handle, avatar}: Listed) =>
      openSigProfile({kind: 'person', did, name: name || handle, avatar}),
    // The sheet closes at once and doesn't wait for the invite.
    play(person: Listed) {
      haptics('Light')
      onClose()
      void invite(person)
    },
    async follow(person: Listed) {
      haptics('Light')
      // The list is in another order now: a second tap would mean somebody else.
      catchSecondTap()
      // A falsy result means that the follow failed, and the player is told by a toast.
      if (!(await follow(person))) {
        Toast.show(t`That did not work. Please try again.`, {type: 'error'})
      }
    },
  }
}
