/*
 * Puts a usable pack on the screen: a header over tabs for people, feeds and posts, plus the
 * options menu and the share dialog. The page functions match the tab names by their order, so
 * both must change together. Scrolling feeds back into the title bar through WatchHeader. Two
 * effects reach beyond drawing: a pack opened as new brings up the share dialog, and for a guest
 * the pack becomes the active one for signing up.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import type {StarterPack, StarterPackView} from '@/atproto/lexicon/graph'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useDialogControl} from '@/components/Dialog'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import * as Layout from '@/components/Layout'
import {ListMembers} from '@/components/lists/ListMembers'
import {Empty} from '@/components/notes/Empty'
import {PagerWithHeader} from '@/components/Pager/PagerWithHeader'
import {WatchHeader} from '@/components/Pager/WatchHeader'
import {useSetActiveStarterPack} from '@/state/account/logged-out/starter-pack'
import {useSession} from '@/state/session'
import type {ScreenNavigation, ScreenProps} from '@/state/shell/navigation/params'
import {useSetTitle} from '@/state/shell/status-bar/title'
import {FeedsList} from './FeedsList'
import {Header} from './Header'
import {OptionsMenu} from './OptionsMenu'
import {PostsList} from './PostsList'
import {ShareDialog} from './sharing/ShareDialog'

interface Props {
  starterPack: StarterPackView
  routeParams: ScreenProps<'StarterPack'>['route']['params']
  moderationOpts: ModerationOpts
}

/** The name ends about so far below the top of the header. */
const NAME_ENDS = 48

export function StarterPackScreenLoaded({starterPack, routeParams, moderationOpts}: Props) {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  // WatchHeader sets this around NAME_ENDS, so the bar takes over the name about when the one in
  // the header scrolls away.
  const [isNameGone, setNameGone] = useState(false)
  const sharing = useDialogControl()
  const {name} = starterPack.record as StarterPack
  // StarterPackScreenInner draws this only for a pack with a list; the fallback is there for the
  // optional type.
  const list = starterPack.list?.uri ?? ''
  useSetTitle(name)
  useInvitation(starterPack.uri)

  const isNew = Boolean(routeParams.new)
  useEffect(() => {
    if (!isNew) return
    sharing.open()
    // Clearing the parameter makes isNew false, so the dialog does not open again when the effect
    // reruns or the route is mounted anew.
    navigation.setParams({new: undefined})
  }, [isNew, sharing, navigation])
  return (
    <>
      <Layout.ViewHeader
        title={isNameGone ? name : ''}
        renderButton={() => <OptionsMenu starterPack={starterPack} />}
      />
      <PagerWithHeader
        testID="starterPackTabs"
        items={[t`People`, t`Feeds`, t`Posts`]}
        isHeaderReady
        renderHeader={() => (
          <>
            <WatchHeader end={NAME_ENDS} onChange={setNameGone} />
            <Header
              starterPack={starterPack}
              moderationOpts={moderationOpts}
              onShare={sharing.open}
            />
          </>
        )}
      >
        {page => (
          <ListMembers
            page={page}
            list={list}
            followContext="StarterPackProfilesList"
            renderEmptyState={() => (
              <Empty icon={People} sentence={t`Nobody is in this starter pack.`} page />
            )}
          />
        )}
        {page => <FeedsList page={page} uri={starterPack.uri} />}
        {page => <PostsList page={page} listUri={list} />}
      </PagerWithHeader>
      <ShareDialog control={sharing} starterPack={starterPack} />
    </>
  )
}

/** Whoever joins from here starts with the pack; whoever goes back first joins without it. */
function useInvitation(uri: string) {
  const {hasSession} = useSession()
  const navigation = useNavigation<ScreenNavigation>()
  const setActiveStarterPack = useSetActiveStarterPack()
  useEffect(() => {
    // A member has nothing to join, so the active pack is left as it is.
    if (hasSession) return
    // A screen that is already in focus may get no further focus event, so the pack is set at
    // once.
    if (navigation.isFocused()) setActiveStarterPack({uri})
    // Focus sets the pack again when the reader comes back, perhaps from another pack that cleared
    // it on leaving. beforeRemove fires when this screen itself is taken away and not when one is
    // pushed on top, so moving forward keeps the pack.
    const stop = [
      navigation.addListener('focus', () => setActiveStarterPack({uri})),
      navigation.addListener('beforeRemove', () => setActiveStarterPack(undefined)),
    ]
    // Cleanup ends the listeners and leaves the active pack alone. It also runs when hasSession
    // turns true, and clearing the pack here would drop it just as somebody has joined.
    return () => {
      for (const end of stop) end()
    }
  }, [hasSession, navigation, setActiveStarterPack, uri])
}
