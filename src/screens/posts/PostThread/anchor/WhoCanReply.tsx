/*
 * Shows who may reply to a post as an icon with a short text, and leads on from there by press.
 * The threadgate of the post is turned into a list of settings once, and the icon, the short text
 * and the dialog's sentences are derived from that same list. The author of the thread is sent to
 * the post's settings, while others get a dialog that spells the rules out. There each setting
 * becomes a phrase, and separators join the phrases into one sentence.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {Fragment} from 'react'
import {Pressable, type StyleProp, View, type ViewStyle} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView, ThreadgateView} from '@/atproto/lexicon/feed'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {CircleBanSign_Stroke2_Corner0_Rounded as Ban} from '@/components/icons/CircleBanSign'
import {Earth_Stroke2_Corner0_Rounded as Earth} from '@/components/icons/Earth'
import {Group3_Stroke2_Corner0_Rounded as Group} from '@/components/icons/Group3'
import {TinyChevronBottom_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/TinyChevronBottom'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {InlineLinkText} from '@/components/Link/Link'
import {useOpenPostSettings} from '@/components/posts/interaction-settings/useOpenPostSettings'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeListLink, makeProfileLink} from '@/lib/links/makers'
import {
  type ThreadgateAllowUISetting as Setting,
  threadgateViewToAllowUISetting,
} from '@/lib/posts/who-may-reply'
import {rootUriOf} from '@/lib/records/post'
import {displayHandle} from '@/lib/strings/handles'
import {listComma} from '@/lib/strings/text'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useAnalytics} from '@/state/analytics/analytics'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {STALE} from '@/state/queries'

interface Props {
  post: PostView
  isThreadAuthor: boolean
  style?: StyleProp<ViewStyle>
  /**
   * Leaves out the text and the chevron. The accessibility label stays, so the button still has a
   * name.
   */
  iconOnly?: boolean
}

/** Tells who may reply in a post's thread. Its author changes the rules here, others read them. */
export function WhoCanReply({post, isThreadAuthor, style, iconOnly = false}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {metric} = useAnalytics()
  const row = useRow()
  // Opens the dialog for readers. That dialog is mounted just for those who did not begin the
  // thread, so press must not open it for the author.
  const rules = Dialog.useDialogControl()
  const changes = useOpenPostSettings(post)
  const settings = threadgateViewToAllowUISetting(post.threadgate)
  const shortText = useShortText(settings)
  const color = isThreadAuthor ? palette.primary_500 : palette.contrast_400
  const words = isThreadAuthor ? {color: palette.primary_600} : atoms.text_contrast_medium

  const press = () => {
    dismissKeyboard()
    // Has to follow the same flag as the dialog's mounting below: a reader opens the dialog and
    // stops here, and the author goes on to the settings.
    if (!isThreadAuthor) {
      metric('thread:click:viewSomeoneElsesThreadgate')
      return rules.open()
    }
    metric('thread:click:editOwnThreadgate')
    void changes.open()
  }
  return (
    <>
      <Pressable
        testID="whoCanReply"
        accessibilityRole="button"
        accessibilityLabel={isThreadAuthor ? t`Change who can reply` : t`See who can reply`}
        hitSlop={HITSLOP_10}
        onPressIn={() => {
          // Runs as the finger goes down, so the preparation has begun before the press ends and
          // open is called.
          if (isThreadAuthor) changes.prepare()
        }}
        onPress={press}
      >
        {({pressed}) => (
          <View style={[row, a.align_center, a.gap_xs, style, pressed && {opacity: 0.5}]}>
            <Icon color={color} width={16} settings={settings} />
            {!iconOnly && (
              <>
                <Text style={[a.text_sm, words]}>{shortText}</Text>
                {isThreadAuthor && <Chevron width={8} fill={palette.primary_500} />}
              </>
            )}
          </View>
        )}
      </Pressable>
      {!isThreadAuthor && (
        <WhoCanReplyDialog
          control={rules}
          post={post}
          settings={settings}
          embeddingDisabled={Boolean(post.viewer?.embeddingDisabled)}
        />
      )}
    </>
  )
}

/**
 * Asks for exactly one setting of the given type. An empty list gives false, and the length is
 * tested first so that settings[0] is not read from it.
 */
const isJust = (settings: Setting[], type: Setting['type']) =>
  settings.length === 1 && settings[0].type === type

function useShortText(settings: Setting[]) {
  const {t} = useLingui()
  if (isJust(settings, 'everybody')) return t`Everybody can reply`
  if (isJust(settings, 'nobody')) return t`Replies are off`
  // Stands for mentions, followers, lists and any mix of them, and also for an empty list, which
  // the dialog explains as rules the app does not know.
  return t`Some people can reply`
}

interface IconProps {
  color: string
  width: number
  settings: Setting[]
}

export function Icon({color, width, settings}: IconProps) {
  const isOpen = settings.every(({type}) => type === 'everybody')
  const isClosed = settings.some(({type}) => type === 'nobody')
  const Sign = isOpen ? Earth : isClosed ? Ban : Group
  return <Sign width={width} fill={color} />
}

interface RulesProps {
  post: PostView
  settings: Setting[]
  embeddingDisabled: boolean
}

/**
 * Takes control out for itself and passes the rest on, so a new field in RulesProps reaches Rules
 * without a change here.
 */
function WhoCanReplyDialog({control, ...rules}: RulesProps & {control: Dialog.DialogControl}) {
  const {t} = useLingui()
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Who can reply to this post`}>
        <Text accessibilityRole="header" style={[a.text_xl, a.font_semi_bold, a.pb_sm]}>
          <Trans>Who can reply?</Trans>
        </Text>
        <Rules {...rules} />
        <Button
          label={t`Close`}
          size="small"
          color="secondary"
          style={{marginTop: 40}}
          onPress={() => control.close()}
        >
          <ButtonText>{t`Close`}</ButtonText>
        </Button>
        <Dialog.Close />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

/**
 * Can be drawn without the dialog around it. The note on quotes does not depend on the reply
 * settings and appears below whichever sentence they give.
 */
export function Rules({post, settings, embeddingDisabled}: RulesProps) {
  const {text_contrast_medium} = useTheme().atoms
  const style = [a.text_sm, a.leading_snug, a.flex_wrap, text_contrast_medium]
  return (
    <>
      <Text style={style}>
        <RulesText post={post} settings={settings} />{' '}
      </Text>
      {embeddingDisabled && (
        <Text style={style}>
          <Trans>Nobody can quote this post.</Trans>
        </Text>
      )}
    </>
  )
}

function RulesText({post, settings}: Omit<RulesProps, 'embeddingDisabled'>) {
  // Has to come before the reads of settings[0] below, which would throw on an empty list.
  if (!settings.length) {
    return (
      <Text>
        <Trans>This post has rules for replies that this version of the app does not know.</Trans>
      </Text>
    )
  }
  // Looks at the first setting alone: 'everybody' or 'nobody' speaks for the whole list, and
  // whatever came after it would not be shown.
  if (settings[0].type === 'everybody')
    return (
      <Text>
        <Trans>Everybody can reply to this post.</Trans>
      </Text>
    )
  if (settings[0].type === 'nobody')
    return (
      <Text>
        <Trans>Replies to this post are turned off.</Trans>
      </Text>
    )
  // Several lists may stand side by side, so a list is keyed by its address. The other types are
  // keyed by their name, which holds as long as each occurs once.
  const people = settings.map((rule, i) => (
    <Fragment key={rule.type === 'list' ? rule.list : rule.type}>
      <Rule rule={rule} post={post} lists={post.threadgate?.lists} />
      <Separator i={i} length={settings.length} />
    </Fragment>
  ))
  // The phrases go into the sentence as one placeholder, so a translation can move them as a
  // whole. With mentions and followers it reads: Only people who are mentioned and people who
  // follow the author's handle can reply.
  return (
    <Text>
      <Trans>Only {people} can reply.</Trans>
    </Text>
  )
}

/** What joins a rule to the one after it. */
export function Separator({i, length}: {i: number; length: number}) {
  const {rtl} = useReading()
  // Nothing follows the last rule, and a single rule has nothing to be joined to.
  if (length < 2 || i === length - 1) return null
  const comma = listComma(rtl)
  // With three rules, i = 0 gives just a comma, i = 1 a comma and the "and", and i = 2 has already
  // returned null. With two rules, i = 0 skips this line, and a space stands in for the comma.
  if (i < length - 2) return comma
  return (
    <Text>
      {length > 2 ? comma : ' '}
      <Trans comment="Joins the last two of several rules">and</Trans>
      {/* Arabic writes its "and" onto the next word. */}
      {!rtl && ' '}
    </Text>
  )
}

/** The rules are those of the thread's first post: they speak of whoever wrote that one. */
function ThreadAuthor({post}: {post: PostView}) {
  const did = new AtUri(rootUriOf(post)).host
  // In a reply to somebody else's thread, the post's author is not the one the rules speak of.
  const isOther = did !== post.author.did
  // The profile is asked for just when it is not already on the post. It serves for a handle and a
  // link, so it may stay in the cache without going stale.
  const {data} = useProfileQuery({did: isOther ? did : undefined, staleTime: STALE.INFINITY})
  const author = isOther ? data : post.author
  // Covers the time until the profile has loaded and the case that it does not load, so the
  // sentence can be read throughout.
  if (!author) return <Trans>whoever began the thread</Trans>
  const handle = displayHandle(author.handle)
  return (
    <InlineLinkText to={makeProfileLink(author)} label={handle} style={a.text_sm}>
      {handle}
    </InlineLinkText>
  )
}

interface RuleProps {
  rule: Setting
  post: PostView
  lists: ThreadgateView['lists']
}

function Rule({rule, post, lists}: RuleProps) {
  // This merely creates the element. ThreadAuthor runs, and looks up a profile, when one of the
  // two cases that place it in their text is drawn.
  const person = <ThreadAuthor post={post} />
  switch (rule.type) {
    case 'mention':
      return (
        <Text>
          <Trans>people who are mentioned</Trans>
        </Text>
      )
    case 'following':
      return (
        <Text>
          <Trans>people whom {person} follows</Trans>
        </Text>
      )
    case 'followers':
      return (
        <Text>
          <Trans>people who follow {person}</Trans>
        </Text>
      )
    case 'list': {
      const {host, rkey} = new AtUri(rule.list)
      // The setting carries just the list's address, and the name has to come from the lists sent
      // with the threadgate. If the list is not among them or has no name, the phrase does without
      // name and link.
      const name = lists?.find(({uri}) => uri === rule.list)?.name
      if (!name)
        return (
          <Text>
            <Trans>people on a list</Trans>
          </Text>
        )
      // The link is built from the two parts of the address, the owner as host and the record key.
      const list = (
        <InlineLinkText to={makeListLink(host, rkey)} label={name} style={a.text_sm}>
          {name}
        </InlineLinkText>
      )
      return (
        <Text>
          <Trans>people on {list}</Trans>
        </Text>
      )
    }
    default:
      // 'everybody' and 'nobody' have no phrase here, as RulesText answers them with whole
      // sentences when they come first.
      return null
  }
}
