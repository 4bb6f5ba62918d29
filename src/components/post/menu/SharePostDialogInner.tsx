/*
 * Offers the ways to pass a post on: recent chats, copying the link, the system's share sheet,
 * quoting and saving. Chats, quoting and saving need a session; the link works without one. Each
 * button hands its action to the dialog's close, so it must be drawn inside a dialog context.
 * Quoting is held back further, until these choices have left the screen.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {Pressable, View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import {useDialogContext} from '@/components/Dialog'
import {ArrowOutOfBoxModified_Stroke2_Corner2_Rounded as ShareIcon} from '@/components/icons/ArrowOutOfBoxModified'
import {Bookmark} from '@/components/icons/Bookmark'
import {ChainLink_Stroke2_Corner0_Rounded as ChainLink} from '@/components/icons/ChainLink'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {useRow} from '@/components/kit/row'
import {useQuotePost} from '@/components/post/useQuotePost'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {shareUrl} from '@/lib/links/share'
import {toZudiAppUrl} from '@/lib/links/urls'
import {copyText} from '@/platform/clipboard'
import {useBookmarkMutation} from '@/state/queries/bookmarks/mutation'
import {useSession} from '@/state/session'
import {RecentChats} from './RecentChats'

/** Where a post can be sent: to the people that one writes with, and out of the app. */
export function SharePostDialogInner({post, onQuote}: {post: PostView; onQuote?: () => void}) {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const row = useRow()
  const {mutateAsync: bookmark} = useBookmarkMutation()
  // Built from the author and the record key; copying and sharing both send this same address.
  const url = toZudiAppUrl(makeProfileLink(post.author, 'post', new AtUri(post.uri).rkey))
  // Can be empty, and then the quote button is left out.
  const quote = useQuotePost(post, onQuote)
  const onceGone = useOnceGone()
  // Without a viewer the post counts as not saved.
  const isSaved = !!post.viewer?.bookmarked

  const copy = async () => {
    // Awaited first, so that the message appears only after the copying has succeeded.
    await copyText(url)
    Toast.show(t`Link copied`)
  }
  // isSaved keeps its value from the render that was pressed, even after the await, so the message
  // names the change just made: a post that was saved reads as removed.
  const save = async () => {
    try {
      // Deleting needs only the uri, while creating takes the whole post.
      await bookmark(isSaved ? {action: 'delete', uri: post.uri} : {action: 'create', post})
      Toast.show(isSaved ? t`Removed from saved` : t`Saved`)
    } catch {
      // Shown for a failed removal as well as for a failed save.
      Toast.show(t`The post could not be saved`, {type: 'error'})
    }
  }
  return (
    <View style={a.gap_sm}>
      {hasSession && <RecentChats postUri={post.uri} />}
      <View style={[row, a.flex_wrap, a.justify_center, a.py_sm, {gap: 16}]}>
        <Action icon={ChainLink} label={t`Link`} onPress={() => void copy()} />
        <Action icon={ShareIcon} label={t`More…`} onPress={() => void shareUrl(url)} />
        {hasSession && quote && (
          <Action icon={Quote} label={t`Quote`} onPress={() => onceGone(quote)} />
        )}
        {hasSession && (
          <Action
            icon={Bookmark}
            label={isSaved ? t`Unsave` : t`Save`}
            onPress={() => void save()}
          />
        )}
      </View>
    </View>
  )
}

/**
 * For what needs the keyboard: whatever shows these ways puts it away as it leaves, which can be after
 * their action.
 */
function useOnceGone() {
  // Refs and not state: the function returned below reads them when it is called, which can be
  // after the unmount, and changing them must not cause a redraw.
  const isHere = useRef(false)
  const waiting = useRef<() => void>(undefined)
  useEffect(() => {
    isHere.current = true
    return () => {
      isHere.current = false
      // Runs in the cleanup, so a kept action starts as the component unmounts; if none was kept,
      // nothing happens.
      waiting.current?.()
    }
  }, [])
  // Covers both orders. If the action comes while the choices are still mounted, it is kept for
  // the cleanup, and a later one replaces it; if they have already gone, it runs at once, since no
  // cleanup is left to run it.
  return (act: () => void) => {
    if (isHere.current) waiting.current = act
    else act()
  }
}

interface ActionProps {
  icon: IconComponent
  label: string
  onPress: () => void
}

function Action({icon: Icon, label, onPress}: ActionProps) {
  const {atoms, palette} = useTheme()
  // close takes the action along, so a button never runs it by itself.
  const {close} = useDialogContext()
  const press = useIslandPress()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      {...press(() => close(onPress))}
      style={({pressed}) => [a.align_center, {width: 64, gap: 6}, pressed && {opacity: 0.6}]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: 56, height: 56, backgroundColor: palette.contrast_100},
        ]}
      >
        <Icon size="lg" style={atoms.text} />
      </View>
      <Text numberOfLines={1} style={[a.text_center, atoms.text_contrast_medium, {fontSize: 11}]}>
        {label}
      </Text>
    </Pressable>
  )
}
