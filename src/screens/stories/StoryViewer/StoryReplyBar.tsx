import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useState} from 'react'
import {Pressable, StyleSheet, TextInput, View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
} from 'react-native-reanimated'
import type {PostView} from '@/atproto/lexicon/feed'
import {createTyped} from '@/base/account-scope'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {PaperPlane_Stroke2_Corner0_Rounded as PaperPlane} from '@/components/icons/PaperPlane'
import {readingOf, useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, resolveTextStyle, useAlf} from '@/components/theme'
import {wait} from '@/lib/async/wait'
import {AbortError} from '@/lib/errors/kinds'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {LONGEST_REPLY} from '@/lib/stories/limits'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {randomUUID} from '@/platform/random'
import {currentPost} from '@/state/cache/post-shadow'
import {submitVideoComment} from '@/state/posts/comments/submit'
import {usePostLikeMutationQueue} from '@/state/posts/queries/like'
import {usePostQuery} from '@/state/posts/queries/query'
import {usePostReactionMutation} from '@/state/posts/reactions/mutation'
import {useHeldReaction} from '@/state/posts/reactions/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAgent} from '@/state/session'
import {postUriOf} from '@/state/stories/faces'
import {useReplyToStoryMutation} from '@/state/stories/queries/changes'
import type {Hold} from './useHolds'

/** The heart has its variation selector: without it some phones draw a black one. */
const REPLY_EMOJI = ['❤\uFE0F', '🔥', '😂', '😮', '😢', '👏']

interface Props {
  story: StoryRecord
  /** The story waits while somebody writes, and while an answer is on its way. */
  hold: Hold
}

/** Answers the story: its author alone, or everybody where the story is a post. */
export function StoryReplyBar({story, hold}: Props) {
  const uri = postUriOf(story)
  const {data: post} = usePostQuery(uri)
  if (!uri) return <PrivateBar story={story} hold={hold} />
  return post ? <PublicBar post={post} hold={hold} /> : <View style={styles.bar} />
}

/** The keys of answers that nobody confirmed: a second try with the same words is the same answer. */
const unanswered = createTyped(() => new Map<string, string>())

function PrivateBar({story, hold}: Props) {
  const {t} = useLingui()
  const {mutateAsync: reply} = useReplyToStoryMutation(story.id)
  const send = async (text: string) => {
    const answer = `${story.id} ${text}`
    const sent = unanswered.get()
    const requestKey = sent.get(answer) ?? randomUUID()
    sent.set(answer, requestKey)
    await reply({text, requestKey})
    sent.delete(answer)
  }
  return (
    <Bar storyId={story.id} placeholder={t`Message`} onEmoji={send} onText={send} hold={hold} />
  )
}

function PublicBar({post, hold}: {post: PostView; hold: Hold}) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const [like, unlike] = usePostLikeMutationQueue(post, undefined, undefined, 'StoryViewer')
  const {react} = usePostReactionMutation(post.uri, {
    isLiked: () => !!currentPost(post).viewer?.like,
    queueLike: like,
    queueUnlike: unlike,
  })
  const held = useHeldReaction(post.uri)
  // It tells of its failure itself.
  const sendReaction: Send = emoji =>
    react(emoji).catch(() => {
      throw new AbortError()
    })
  const mayReply = !post.viewer?.replyDisabled
  return (
    <Bar
      storyId={post.uri}
      held={held}
      placeholder={mayReply ? t`Public reply` : t`Replies are off`}
      onEmoji={sendReaction}
      onText={
        mayReply
          ? text => submitVideoComment({agent, queryClient, targetUri: post.uri, text})
          : undefined
      }
      hold={hold}
    />
  )
}

type Send = (text: string) => Promise<unknown>

/** Words that wait for their author, who may look at another story meanwhile. */
const written = createTyped(() => ({of: '', text: ''}))

interface BarProps {
  storyId: string
  /** The emoji that the reader has given. */
  held?: string
  placeholder: string
  onEmoji: Send
  /** Nothing can be written without it. */
  onText?: Send
  hold: Hold
}

function Bar({storyId, held, placeholder, onEmoji, onText, hold}: BarProps) {
  const {t} = useLingui()
  const {fonts} = useAlf()
  const reading = useReading()
  const playHaptic = useHaptics()
  const {isBusy, once} = useOnce()
  const text = written.useValue(({of, text}) => (of === storyId ? text : ''))
  const write = (text: string) => written.set({of: storyId, text})
  const [isTyping, setTyping] = useState(false)
  const words = text.trim()
  const holdDraft = useEffectEvent((isOn: boolean) => hold('draft', isOn))
  // What is written isn't left behind without a tap.
  useEffect(() => holdDraft(words !== ''), [words])
  // What is typed runs as its own words do.
  const typed = words ? readingOf(startsRightToLeft(words)) : reading

  /** Two quick taps on an emoji are one answer, however fast the first was sent. */
  const sendEmoji: Send = emoji => wait(POPS_MS, onEmoji(emoji))
  const answer = (send: Send, what: string, then?: () => void) =>
    once(async () => {
      hold('sends', true)
      await attempt(
        async () => {
          await send(what)
          playHaptic('Medium')
          then?.()
          Toast.show(t`Sent`, {type: 'success'})
        },
        error => {
          playHaptic('Heavy')
          Toast.showError(error)
        },
      )
      hold('sends', false)
    })
  const sendText = () => {
    if (!onText || !words) return
    answer(onText, words, () => {
      written.set(now => (now.of === storyId ? {...now, text: ''} : now))
      dismissKeyboard()
    })
  }
  const turnTyping = (isOn: boolean) => {
    setTyping(isOn)
    hold('types', isOn)
  }
  const canSend = !!onText && words !== ''
  return (
    <View testID="storyReplyBar" style={[reading.row, styles.bar]}>
      {/* The words need the room. */}
      {!isTyping && !words && (
        <View style={[reading.row, a.justify_between, styles.emojis]}>
          {REPLY_EMOJI.map(emoji => (
            <EmojiReactionButton
              key={emoji}
              emoji={emoji}
              isHeld={emoji === held}
              disabled={isBusy}
              onPress={() => answer(sendEmoji, emoji)}
            />
          ))}
        </View>
      )}
      <View style={[reading.row, a.align_center, a.flex_1, styles.pill]}>
        <TextInput
          testID="storyReplyInput"
          accessibilityLabel={placeholder}
          placeholder={placeholder}
          placeholderTextColor="rgba(255,255,255,0.75)"
          value={text}
          editable={!!onText && !isBusy}
          onChangeText={write}
          onFocus={() => turnTyping(true)}
          onBlur={() => turnTyping(false)}
          onSubmitEditing={sendText}
          returnKeyType="send"
          submitBehavior="submit"
          maxLength={LONGEST_REPLY}
          style={[
            a.flex_1,
            resolveTextStyle({fontSize: 14, color: WHITE}, fonts, typed.rtl),
            styles.field,
            reading.paddingStart(12),
            typed.typed,
          ]}
        />
        <Pressable
          testID="storyReplySend"
          role="button"
          accessibilityLabel={t`Send`}
          disabled={!canSend || isBusy}
          hitSlop={6}
          onPress={sendText}
          style={({pressed}) => [
            styles.send,
            (!canSend || isBusy) && {opacity: 0.5},
            pressed && {opacity: 0.7, transform: [{scale: 0.92}]},
          ]}
        >
          {isBusy ? (
            <Loader size="sm" fill="#000000" />
          ) : (
            <View style={reading.mirror}>
              <PaperPlane size="sm" fill="#000000" />
            </View>
          )}
        </Pressable>
      </View>
    </View>
  )
}

/** Each spring gives way to the next before it has swung out. */
const POP = {mass: 1, energyThreshold: 0.1}

interface EmojiProps {
  emoji: string
  onPress: () => void
  disabled: boolean
  isHeld?: boolean
}

export function EmojiReactionButton({emoji, onPress, disabled, isHeld = false}: EmojiProps) {
  const {t} = useLingui()
  const scale = useSharedValue(1)
  const popped = useAnimatedStyle(() => ({transform: [{scale: scale.get()}]}))
  const press = () => {
    scale.set(
      withSequence(
        withSpring(1.45, {...POP, damping: 6, stiffness: 400}),
        withSpring(0.85, {...POP, damping: 8, stiffness: 300}),
        withSpring(1, {...POP, damping: 10, stiffness: 200}),
      ),
    )
    onPress()
  }
  return (
    <Pressable
      role="button"
      accessibilityLabel={t`Send ${emoji}`}
      aria-selected={isHeld}
      disabled={disabled}
      hitSlop={4}
      onPress={press}
      style={[styles.emoji, isHeld && styles.held]}
    >
      <Animated.View style={popped}>
        <Text emoji allowFontScaling={false} style={{fontSize: 20, lineHeight: 28}}>
          {emoji}
        </Text>
      </Animated.View>
    </Pressable>
  )
}

const WHITE = '#FFFFFF'
const POPS_MS = 400

const styles = StyleSheet.create({
  bar: {alignItems: 'center', gap: 6, paddingTop: 8, marginHorizontal: 6, minHeight: 46},
  emojis: {width: 6 * 28},
  emoji: {width: 28, height: 36, alignItems: 'center', justifyContent: 'center'},
  held: {borderRadius: 14, backgroundColor: 'rgba(255,255,255,0.24)'},
  pill: {height: 38, borderRadius: 20, backgroundColor: 'rgba(255,255,255,0.18)'},
  field: {
    height: 38,
    paddingVertical: 0,
    minWidth: 0,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  send: {
    width: 30,
    height: 30,
    borderRadius: 15,
    marginHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: WHITE,
  },
})
