/*
 * Shows one application to the seller, with the applicant, their message and the product, and lets
 * the seller approve or decline it while it is pending. A press on either button goes through
 * useDecide, which asks for confirmation, sends the decision and reports how it went. The card
 * keeps no copy of the status: it changes from buttons to a label when the application it is given
 * changes.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {CircleX_Stroke2_Corner0_Rounded as CircleX} from '@/components/icons/CircleX'
import {useRoomForWords, useRow} from '@/components/kit/row'
import {Person} from '@/components/people/Person'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {nameOf} from '@/components/studio-kit/names'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {AffiliateApplication} from '@/lib/shop/api/affiliates'
import {askFirst} from '@/state/shell/ask-first'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useTellDone} from '@/state/shell/tell-done'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useSureUpdateAffiliateApplicationMutation} from '@/state/shop/queries/affiliates'

/**
 * Names what the seller does, not the status that results: the card compares status with
 * "pending", "approved" and "rejected", while these two go to the mutation and pick the wording in
 * useDecide.
 */
type Action = 'approve' | 'reject'

/** Somebody who wants to recommend one of the seller's products. */
export function ApplicationCard({application}: {application: AffiliateApplication}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const room = useRoomForWords()
  const navigation = useNavigationDeduped()
  const {isBusy, decide} = useDecide(application.id)
  const {id, status, message, applicant, product} = application
  // Decides the whole look of the card. Pending gives full opacity and two buttons; any other
  // status, even an unfamiliar one, gives a faded card with a label and no way to decide again.
  const isWaiting = status === 'pending'
  // The applicant may be absent, so every read of it is guarded. The name then falls back to
  // "Somebody", which also goes into the button labels, and the person row gets no onPress since
  // there is no profile to open.
  const known = nameOf(applicant?.displayName, applicant?.handle)
  const name = known ?? t`Somebody`
  return (
    <View testID={`application-${id}`} style={!isWaiting && {opacity: 0.6}}>
      <Surface>
        <View style={[row, a.align_center, a.justify_between, a.gap_md, a.p_md]}>
          <Person
            size="lg"
            avatar={applicant?.avatar}
            displayName={name}
            subtitle={applicant?.handle && `@${applicant.handle}`}
            accessibilityHint={t`Opens their profile`}
            onPress={applicant && (() => navigation.navigate('Profile', {name: applicant.did}))}
          />
          {!isWaiting && <Decided status={status} />}
        </View>
        {!!message && (
          <Text emoji style={[a.text_md, a.leading_snug, a.p_md, atoms.text_contrast_high]}>
            {message}
          </Text>
        )}
        {product && (
          <Row
            leading={<ProductThumb uri={product.image} />}
            title={product.title}
            titleLines={2}
          />
        )}
        {isWaiting && (
          <View style={[row, a.gap_sm, a.p_md, room?.row]}>
            <View style={[a.flex_1, room?.words]}>
              <Button
                testID="approveApplication"
                label={t`Approve ${name}`}
                size="small"
                color="primary"
                disabled={isBusy}
                onPress={() => decide('approve')}
              >
                <ButtonIcon icon={CircleCheck} />
                <ButtonText>{t`Approve`}</ButtonText>
              </Button>
            </View>
            <View style={[a.flex_1, room?.words]}>
              <Button
                testID="rejectApplication"
                label={t`Decline ${name}`}
                size="small"
                color="secondary"
                disabled={isBusy}
                onPress={() => decide('reject')}
              >
                <ButtonIcon icon={CircleX} />
                <ButtonText>{t`Decline`}</ButtonText>
              </Button>
            </View>
          </View>
        )}
      </Surface>
    </View>
  )
}

/**
 * Turns a status that is no longer pending into a label. One that is not known here is shown as it
 * came, untranslated, so the card still says something.
 */
function Decided({status}: {status: string}) {
  const {t} = useLingui()
  if (status === 'approved')
    return <Status label={t({message: 'Approved', context: 'An application'})} tone="positive" />
  if (status === 'rejected')
    return <Status label={t({message: 'Declined', context: 'An application'})} tone="muted" />
  return <Status label={status} tone="muted" />
}

/**
 * Holds the steps of a decision for one application. Both buttons share the same once and isBusy,
 * so approving and declining count as one task and are disabled together.
 */
function useDecide(id: string) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useSureUpdateAffiliateApplicationMutation()
  const tellDone = useTellDone()
  const {fail} = useTellFailure(words => Alert.alert(t`That did not work`, words))
  // Keyed by Action, so the wording is looked up without branching. It is built inside the hook
  // because the texts need the current language.
  const words = {
    approve: {
      word: t`Approve`,
      question: t`They get a link to your product, and a commission for each sale that it brings.`,
      done: t`The application is approved.`,
    },
    reject: {
      word: t`Decline`,
      question: t`Decline this application?`,
      done: t`The application is declined.`,
    },
  }
  // Asks, sends, then tells. For "reject" the word "Decline" is both the title and the confirming
  // answer, and the question is marked destructive; "approve" takes the same path without that
  // mark.
  const run = async (action: Action) => {
    const {word, question, done} = words[action]
    const isDestructive = action === 'reject'
    const answers = {no: t`Cancel`, yes: word, isDestructive}
    // Must come before the try: a refusal ends here with nothing sent and no message shown.
    if (!(await askFirst({title: word, message: question, ...answers}))) return
    try {
      // Awaited so that the success message appears only after the mutation has gone through; a
      // rejection skips it and lands in the catch.
      await mutateAsync({applicationId: id, action})
      tellDone(t`Done`, done)
    } catch (error) {
      // The general sentence is used when cleanError yields an empty text, so the alert still has
      // words.
      fail(error, cleanError(error) || t`The decision could not be saved.`)
    }
  }
  // The confirmation runs inside once as well, so the question belongs to the guarded task and not
  // just the request.
  return {isBusy, decide: (action: Action) => once(() => run(action))}
}
