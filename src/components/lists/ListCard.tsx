/** A list in a list, and its pieces: `import * as ListCard from '…/ListCard'`. */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {ListPurpose, ListView} from '@/atproto/lexicon/graph'
import {moderateUserList} from '@/atproto/moderation/decide'
import type {ModerationUI} from '@/atproto/moderation/decision'
import * as FeedCard from '@/components/feeds/card/FeedCard'
import {useRoomForWords} from '@/components/kit/row'
import {Link as PlainLink, type LinkProps as PlainLinkProps} from '@/components/Link/Link'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {sanitizeHandle} from '@/lib/strings/handles'
import {precacheList} from '@/state/feeds/queries/source/queries'
import {precacheResolvedUri} from '@/state/feeds/queries/source/resolve-did'
import {useModerationOpts} from '@/state/moderation/options'
import {useSession} from '@/state/session'
import * as Hider from './Hider'

export {
  AvatarPlaceholder,
  Description,
  Header,
  Outer,
  SaveButton,
  TitleAndBylinePlaceholder,
} from '@/components/feeds/card/FeedCard'

/**
 * Compared by exact value with the `purpose` of a list: this kind can get a pin button, the other
 * gets a byline of its own.
 */
export const CURATE_LIST: ListPurpose = 'app.zudi.graph.defs#curatelist'
export const MOD_LIST: ListPurpose = 'app.zudi.graph.defs#modlist'

/**
 * Narrowed to what the link and the byline need, so callers without a full profile can use them.
 */
type Creator = Pick<ListView['creator'], 'did' | 'handle'>

export const createProfileListHref = ({list}: {list: {uri: string; creator: Creator}}) =>
  makeProfileLink(list.creator, 'lists', new AtUri(list.uri).rkey)

/**
 * Target and label are left out because `Link` derives both from the view, so they always fit the
 * list that is shown.
 */
type LinkProps = Omit<PlainLinkProps, 'to' | 'label'> & {view: ListView}

interface CardProps extends Omit<LinkProps, 'children'> {
  /** For lists that can be read as a feed. */
  showPinButton?: boolean
}

/** The whole row, which opens the list. */
export function Default({view, showPinButton = false, ...link}: CardProps) {
  // Until the options are there, `modUi` is undefined, and the title is drawn without a mask.
  const opts = useModerationOpts()
  const modUi = opts && moderateUserList(view, opts).ui('contentView')
  const {avatar, name, creator, purpose, description} = view
  return (
    <Link {...link} view={view}>
      <FeedCard.Outer>
        <FeedCard.Header>
          <Avatar src={avatar} />
          <TitleAndByline title={name} creator={creator} purpose={purpose} modUi={modUi} />
          {showPinButton && purpose === CURATE_LIST && <FeedCard.SaveButton view={view} pin />}
        </FeedCard.Header>
        <FeedCard.Description description={description} />
      </FeedCard.Outer>
    </Link>
  )
}

export function Link({view, style, onPress, ...rest}: LinkProps) {
  const queryClient = useQueryClient()
  // Runs on mount and again whenever another view object comes in, so the list is handed to the
  // query cache before a press.
  useEffect(() => precacheList(queryClient, view), [queryClient, view])
  return (
    <PlainLink
      {...rest}
      to={createProfileListHref({list: view})}
      label={view.name}
      style={[a.flex_col, style]}
      onPress={event => {
        // The link may name the creator by a handle.
        precacheResolvedUri(queryClient, view.creator.handle, view.creator.did)
        // The caller's handler comes second, after the handle has been tied to its DID in the
        // cache.
        onPress?.(event)
      }}
    />
  )
}

/**
 * Fixes the type to a list and takes it out of the props, so a caller can't override it.
 */
export const Avatar = (props: Omit<Parameters<typeof FeedCard.Avatar>[0], 'type'>) => (
  <FeedCard.Avatar {...props} type="list" />
)

interface TitleProps {
  title: string
  /**
   * Without a creator the byline is left out, and the list never counts as the user's own.
   */
  creator?: Creator
  purpose?: ListPurpose
  modUi?: ModerationUI
}

/**
 * Draws the title under a `Hider` and the byline below it, outside of it: for a hidden list one
 * still reads whose it is. With no purpose given, the list passes for an ordinary one.
 */
export function TitleAndByline({title, creator, purpose = CURATE_LIST, modUi}: TitleProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const did = useSession().currentAccount?.did
  // The check for a creator is needed: signed out, `did` is undefined, and a missing creator's DID
  // would equal it.
  const isMine = creator !== undefined && creator.did === did
  // Large text gets a second line, as fewer words fit into the width.
  const lines = useIsTextLarge() ? 2 : 1
  const line = [a.text_md, a.font_semi_bold, a.leading_snug]
  // The minimum width of 0 lets long titles shrink and be cut off instead of pushing the row
  // wider. One's own list is visible from the start, and someone else's gets no override, so a
  // mask here offers the reason but no Show button.
  return (
    <View style={[a.flex_1, {minWidth: 0}, useRoomForWords()?.words]}>
      <Hider.Outer modui={modUi} isContentVisibleInitialState={isMine} allowOverride={isMine}>
        <Hider.Mask>
          <Text numberOfLines={1} style={[line, a.italic]}>
            {t`Hidden list`}
          </Text>
        </Hider.Mask>
        <Hider.Content>
          <Text emoji numberOfLines={lines} style={line}>
            {title}
          </Text>
        </Hider.Content>
      </Hider.Outer>
      {creator && (
        <Text emoji numberOfLines={lines} style={[a.text_sm, a.leading_snug, text_contrast_medium]}>
          <Byline creator={creator} purpose={purpose} />
        </Text>
      )}
    </View>
  )
}

/** Whose list it is, and of which kind. */
export function Byline({creator, purpose}: {creator: Creator; purpose: ListPurpose}) {
  // Only the moderation purpose has words of its own; any other value reads as a plain list.
  const {t} = useLingui()
  const name = sanitizeHandle(creator.handle, '@')
  return purpose === MOD_LIST ? t`Moderation list by ${name}` : t`List by ${name}`
}
