import {useLingui} from '@lingui/react/macro'
import {BigAction} from '@/components/hub/BigAction'
import {useSilence, useUnmute} from '@/components/rides/useSilence'
import {listComma} from '@/lib/strings/text'
import {Heads, Note, SecondAction, Step} from '@/shell/hub/pieces'
import {useOfferPushSoon} from '@/state/notifications/push/usePushPrePrompt'
import type {DriveProps} from './DrivePage'
import {QUESTIONS} from './words'

/** Somebody has signed up, and is not approved yet. */
export function Looking({desk, drive: {gaps}}: DriveProps) {
  const {t, i18n} = useLingui()
  const missing = gaps.map(gap => t(QUESTIONS[gap].name)).join(listComma(i18n.locale === 'ar'))
  const change = {testID: 'driveFix', hint: '', onPress: desk.fixAnswers}
  return gaps.length > 0 ? (
    <Step>
      <Heads line={t`Something is still missing`} />
      <Note title={missing} line={t`With it we can look at your details.`} />
      <BigAction {...change} label={t`Add it`} />
    </Step>
  ) : (
    <Step>
      <Heads line={t`We are looking at your details`} />
      <Patience />
      <SecondAction {...change} label={t`Change`} />
    </Step>
  )
}

function Patience() {
  const {t} = useLingui()
  useOfferPushSoon(true, 'rides')
  const silence = useSilence()
  const unmute = useUnmute()
  return (
    <Note
      title={t`This can take a day or two`}
      line={silence ?? t`You will hear from us. Until then there is nothing to do.`}
      action={unmute}
    />
  )
}
