/*
 * Lets somebody fill in and send a request for a badge. Each field writes its part into the shared
 * `requestDraft`, and each render passes the draft through `readRequest`, which gives the request
 * as it will be sent and the problems it has. The first press on the button makes those problems
 * visible; a press without problems sends the request. The form neither navigates nor empties the
 * draft after sending: VerificationRequestScreen does both once the status says that no request
 * may be made.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {LimitedField} from '@/components/forms/LimitedField'
import {Still} from '@/components/forms/Still'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import * as Layout from '@/components/Layout'
import {Admonition} from '@/components/notes/Admonition'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {BadgeRequest, VerificationStatus} from '@/lib/people/api/badges'
import {isolated} from '@/lib/strings/text'
import {useSubmitVerificationMutation} from '@/state/people/queries/badges'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {BadgeChoice} from './BadgeChoice'
import {CategorySelect} from './CategorySelect'
import {emptyDraft, isBegun, readRequest, requestDraft, WHY} from './request-draft'

/** `declined` is the last request, which may be followed by another one. */
export function RequestForm({declined}: {declined?: VerificationStatus}) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const bottom = useBottomBarOffset(24)
  const {mutateAsync} = useSubmitVerificationMutation()
  const {isBusy, error, send} = useSending()
  // Lives outside the component, so the screen around this form can empty it too.
  const draft = requestDraft.useValue()
  // Undefined or empty when no reason was given, and then the shorter sentence stands in the
  // warning.
  const reason = declined?.reason && isolated(declined.reason)
  // Stays false until the first press on the button, so an untouched form does not open full of
  // errors.
  const [isChecked, setChecked] = useState(false)
  const whileSaving = useWhileSaving()
  // Leaving depends on whether anything has been typed, and `emptyDraft` is what throws it away.
  // `whileSaving` is handed over only while a request is being sent.
  useLeave(isBegun(draft), emptyDraft, isBusy ? whileSaving : undefined)
  // `request` has its text trimmed and its link completed, so this is what gets sent, while the
  // fields go on showing the draft as it was typed.
  const {request, problems: found} = readRequest(draft)
  // `found` holds the real problems and `problems` the ones to show. A missing badge is named
  // before a missing category, and either one takes the place of an error from sending in the line
  // above the button.
  const problems = isChecked ? found : {}
  // Those stand far above the button.
  const missing = problems.badge_type
    ? t`Choose a badge.`
    : problems.category && t`Choose a category.`
  // Merges into the latest draft and not into the one of this render, so two changes in quick
  // succession do not undo each other. Writing `{link}` leaves the badge, the category and the
  // text as they were.
  const write = (changes: Partial<BadgeRequest>) =>
    requestDraft.set(before => ({...before, ...changes}))
  const submit = () => {
    setChecked(true)
    // Looks at `found`, because `problems` is still empty during the first press: `setChecked`
    // takes effect at the next render.
    if (Object.keys(found).length) return
    // The haptic and the toast come after the await, so a request that fails skips both and its
    // error goes to `send`.
    send(async () => {
      await mutateAsync(request)
      playHaptic('Light')
      Toast.show(t`Your request is on its way`, {type: 'success'})
    })
  }
  return (
    <Layout.KeyboardAwareContent
      contentContainerStyle={[a.px_lg, a.pt_sm, {paddingBottom: bottom}]}
    >
      <View style={a.gap_xl}>
        <Still isOn={isBusy} style={a.gap_xl}>
          {declined && (
            <Admonition type="warning">
              {reason
                ? t`Your last request was declined: ${reason}`
                : t`Your last request was declined.`}
            </Admonition>
          )}
          <BadgeChoice
            title={t`Which badge`}
            value={draft.badge_type}
            onChange={badge_type => write({badge_type})}
          />
          <CategorySelect value={draft.category} onChange={category => write({category})} />
          <View>
            <LimitedField
              testID="badgeWhy"
              multiline
              chrome="kit"
              label={t`Why you ask for it`}
              value={draft.text}
              limit={WHY}
              onChangeText={text => write({text})}
            />
            {problems.text === 'missing' && <Wrong text={t`Say why, in a sentence or two.`} />}
            {problems.text === 'too-long' && <Wrong text={t`This is too long.`} />}
          </View>
          <Field
            testID="badgeLink"
            optional
            label={t`A page about you`}
            placeholder="example.com/you"
            keyboardType="url"
            value={draft.link}
            error={problems.link && t`This is not a web address.`}
            onChangeText={link => write({link})}
          />
        </Still>
        <FormError error={missing ?? error} />
        <SendButton
          testID="sendBadgeRequest"
          label={t`Send the request`}
          isBusy={isBusy}
          onPress={submit}
        />
      </View>
    </Layout.KeyboardAwareContent>
  )
}

/**
 * The message under the text, which LimitedField is not given as an `error` the way Field is for
 * the link. The polite live region lets a screen reader announce it when it appears, without
 * interrupting.
 */
function Wrong({text}: {text: string}) {
  const {palette} = useTheme()
  return (
    <Text
      accessibilityLiveRegion="polite"
      style={[a.text_sm, a.leading_snug, a.pt_xs, {color: palette.negative_600}]}
    >
      {text}
    </Text>
  )
}
