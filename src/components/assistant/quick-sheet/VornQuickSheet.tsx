/*
 * Holds a short exchange with the assistant in a sheet over what one is reading. The body makes
 * one exchange when it mounts, opens it, sends the question it was given, if any, and closes it on
 * unmounting. Questions from the field and retries go through the same send, and what comes of
 * them returns by way of the exchange's store, from which the turns, the waiting line and the
 * failure are drawn. Expand takes the exchange so far into the full conversation.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {type ScrollViewInstance, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {useStore} from '@/base/store'
import {VornMarkdown} from '@/components/assistant/markdown/VornMarkdown'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {ArrowTopRight_Stroke2_Corner0_Rounded as Expand} from '@/components/icons/ArrowTopRight'
import {MirvakSendGlyph} from '@/components/icons/MirvakSendGlyph'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, tokens, useStatusColors, useTheme} from '@/components/theme'
import {aiLimitLine} from '@/lib/assistant/used-up'
import {isolated} from '@/lib/strings/text'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {
  createExchange,
  expanded,
  type QuickAbout,
  type QuickQuestion,
} from '@/state/assistant/quick-exchange'
import {useOpenState} from '@/state/kept-forms'
import {useOpenVorn} from '@/state/studio/open-assistant'
import {Dots} from '../thread/Dots'
import {Sent} from '../thread/parts'

interface Props extends QuickAbout {
  control: Dialog.DialogControl
  /** Asked as soon as the sheet is open. */
  question?: QuickQuestion
}

/** Short questions to the assistant beside what one reads. */
export function VornQuickSheet({control, ...about}: Props) {
  return (
    <Dialog.Outer
      control={control}
      testID="vornQuickSheet"
      nativeOptions={{preventExpansion: true}}
    >
      <Dialog.Handle />
      <Body {...about} />
      <Dialog.Close />
    </Dialog.Outer>
  )
}

/**
 * The question is split off from the rest, so that the exchange is made from what the sheet is
 * about alone; the question reaches it through send.
 */
function Body({question, ...about}: Omit<Props, 'control'>) {
  const {t} = useLingui()
  const {rtl, row, selfStart, mirror} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const {close} = Dialog.useDialogContext()
  const openVorn = useOpenVorn()
  const {bottom} = useSafeAreaInsets()
  // Made once for each mounting. If the props change later the exchange keeps those it began with,
  // while handleExpand reads the new ones.
  const [exchange] = useState(() => createExchange(about))
  const state = useStore(exchange.store)
  // `failed` carries the hidden part of the question along with its text, so a retry sends both
  // again. `step` replaces the general waiting line whenever there is one.
  const {turns, isSending, step, failed} = state
  // An effect event reads the question without making it a dependency. Otherwise a parent that
  // passes a new but equal object on each render would have it sent again and again.
  const begin = useEffectEvent(() => {
    if (question) void exchange.send(question.text, {hidden: question.hidden})
  })
  useEffect(() => {
    // The exchange has to be open before the first question goes into it, so these two calls keep
    // their order. Its close is handed over as a bare function and must therefore work without
    // `this`.
    exchange.open()
    begin()
    return exchange.close
  }, [exchange])

  const handleExpand = () => {
    // The context of the sheet goes first, and the hidden part of the opening question only steps
    // in where there is none. Without it the full conversation would show a question whose
    // background it doesn't know.
    const hiddenContext = about.hiddenContext ?? question?.hidden
    // Read from the store at the moment of the press, not from the last render. The conversation
    // opens only after the sheet has closed.
    const request = expanded(exchange.store.get(), {...about, hiddenContext})
    close(() => openVorn(request))
  }
  const {documentTitle} = about
  // The last question stays in sight, and its answer begins below it.
  const scroll = useRef<ScrollViewInstance>(null)
  // Where to scroll to, in a ref because a change of it needs no new render. At 0, before any
  // question is laid out, the content stays at its top. It is used again whenever the content
  // changes its height, so a growing answer doesn't push its question out of sight.
  const asked = useRef(0)
  return (
    <>
      <Dialog.ScrollableInner
        ref={scroll}
        label={t`Quick answer`}
        contentContainerStyle={[a.gap_lg, a.pb_md]}
        onContentSizeChange={() => scroll.current?.scrollTo({y: asked.current})}
      >
        <View style={[row, a.align_center, a.gap_md]}>
          <AskMirvakMark size={28} thinking={isSending} />
          <View style={a.flex_1}>
            <Text accessibilityRole="header" style={[a.text_lg, a.font_bold, a.leading_snug]}>
              {t`Ask about this`}
            </Text>
            {!!documentTitle && (
              <Text numberOfLines={1} style={[a.text_sm, text_contrast_medium]}>
                {isolated(documentTitle)}
              </Text>
            )}
          </View>
          <Button
            label={t`Expand`}
            accessibilityHint={t`Continues in the full conversation`}
            color="secondary"
            size="small"
            onPress={handleExpand}
          >
            <ButtonText>{t`Expand`}</ButtonText>
            <View style={mirror}>
              <ButtonIcon icon={Expand} />
            </View>
          </Button>
        </View>
        {turns.map(({id, role, text, rich}) =>
          role === 'user' ? (
            <View
              key={id}
              onLayout={event => {
                // Questions write here as they are laid out. New turns are added below, so the
                // newest is normally the last to write. One that begins at 300 gives 276, which
                // leaves 24 free above it.
                asked.current = event.nativeEvent.layout.y - TOP
              }}
            >
              <Sent text={text} isRTL={rtl} />
            </View>
          ) : (
            <Animated.View key={id} entering={FadeIn.duration(200)} style={a.gap_sm}>
              {!!text && <VornMarkdown text={text} />}
              {rich && (
                <Button
                  label={t`See what was found`}
                  color="secondary"
                  size="small"
                  style={selfStart}
                  onPress={handleExpand}
                >
                  <ButtonText>{t`See what was found`}</ButtonText>
                </Button>
              )}
            </Animated.View>
          ),
        )}
        {isSending && (
          <View accessibilityLiveRegion="polite" style={[row, a.align_center, a.gap_sm]}>
            <Dots color={text_contrast_medium.color} />
            <Text style={[a.flex_1, a.text_sm, text_contrast_medium]}>
              {step ?? t`One moment…`}
            </Text>
          </View>
        )}
        {failed && (
          <Failed
            text={failed.text}
            reason={failed.reason}
            onRetry={() => void exchange.send(failed.text, {hidden: failed.hidden})}
          />
        )}
      </Dialog.ScrollableInner>
      <View style={[a.px_xl, a.pt_sm, {paddingBottom: bottom + tokens.space.md}]}>
        <QuickField
          about={documentTitle}
          isSending={isSending}
          onSend={text => void exchange.send(text)}
        />
      </View>
    </>
  )
}

/** Keeps it clear of the handle. */
const TOP = 24

/**
 * From the reasons an exchange gives to the names aiLimitLine takes. A reason that isn't listed,
 * such as a lost connection, has no name here and is meant for the general sentence.
 */
const LIMITS: {[reason: string]: string} = {
  'daily-limit': 'questions',
  'ai-budget': 'budget',
  'rate-limited': 'rate',
}

interface FailedProps {
  text: string
  reason: string
  onRetry: () => void
}

/** The question comes back from the conversation, whole. */
function Failed({text, reason, onRetry}: FailedProps) {
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const {danger} = useStatusColors()
  // The general sentence stands in only where aiLimitLine gives null or undefined.
  const line = aiLimitLine(LIMITS[reason] ?? '') ?? t`This question got no answer.`
  useAnnounced(line)
  return (
    <View style={a.gap_sm}>
      <Text style={[a.text_sm, {color: danger}]}>{line}</Text>
      <View style={[row, a.align_center, a.gap_md]}>
        <Text numberOfLines={3} style={[a.flex_1, a.text_md, a.leading_snug, textStart]}>
          {text}
        </Text>
        <Button label={t`Try again`} color="secondary" size="small" onPress={onRetry}>
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}

interface FieldProps {
  /**
   * The title of the document. It isn't shown in the field and serves only to name the draft.
   */
  about?: string
  isSending: boolean
  onSend: (text: string) => void
}

function QuickField({about = '', isSending, onSend}: FieldProps) {
  const {t} = useLingui()
  const {row, mirror} = useReading()
  // The draft's key is made from the title alone: two documents of the same title share it, and so
  // do all that have none.
  const [typed, setTyped] = useOpenState(`question about ${about}`, '')
  // Trimming is only for the test: three spaces can't be sent, but a question goes out just as it
  // was typed.
  const isReady = !isSending && !!typed.trim()
  const send = () => {
    // The button is disabled by the same condition, but the return key comes here without it and
    // could send a second question while the first is under way.
    if (!isReady) return
    onSend(typed)
    // Emptied at once, without waiting for the answer. A question that fails comes back above the
    // field with its own button, not into the field.
    setTyped('')
  }
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      <View style={a.flex_1}>
        <TextField.Root>
          <TextField.Input
            testID="quickInput"
            label={t`Ask a question`}
            value={typed}
            returnKeyType="send"
            submitBehavior="submit"
            onChangeText={setTyped}
            onSubmitEditing={send}
            style={{minHeight: 46}}
          />
        </TextField.Root>
      </View>
      <Button
        label={t`Send`}
        color="primary"
        size="large"
        shape="round"
        disabled={!isReady}
        onPress={send}
      >
        <View style={mirror}>
          <MirvakSendGlyph size={20} color="#FFFFFF" />
        </View>
      </Button>
    </View>
  )
}
