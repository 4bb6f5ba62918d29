/*
 * Shows the records of one issue and lets it be resolved by merging them into one or by dismissing
 * it. A tap on a record stores a `Choice` and opens the prompt, and only confirming the prompt
 * sends the merge. Merging and dismissing both go through `resolve`, so they share the busy state,
 * the error in the footer and the way back.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {FormError} from '@/components/forms/FormError'
import {useReading} from '@/components/kit/reading'
import {List} from '@/components/List/List'
import {usePull} from '@/components/List/usePull'
import {Loader} from '@/components/Loader/Loader'
import * as Prompt from '@/components/Prompt'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {IssueDetail as Issue} from '@/lib/distribution/api/types'
import {isolated} from '@/lib/strings/text'
import {Card} from '@/screens/distribution/kit/Card'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {useDistributionMe} from '@/state/distribution/me'
import {useResolveIssue} from '@/state/distribution/queries/mutations'
import {syncLocalPeople} from '@/state/distribution/sync'
import {useIsOwnAnswer} from '@/state/distribution/useIsOwnAnswer'
import {useSend} from '@/state/distribution/useSend'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {Foot} from '../Foot'
import {useIssueCopy} from './useIssueCopy'

/**
 * Within this file the name hides TypeScript's own `Record`.
 */
type Record = Issue['records'][number]

/** The record that stays, and those that go into it: what came after the tap is not among them. */
interface Choice {
  kept: Record
  ids: string[]
}

interface Props {
  id: string
  issue: Issue
  /**
   * Taken from `usePull`, so that it changes along with what that hook accepts.
   */
  refetch: Parameters<typeof usePull>[0]
}

/** The records that an issue is about, and the ways out of it. */
export function IssueDetail({id, issue: {kind, records}, refetch}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const width = useContentWidth()
  const goBack = useGoBack()
  const {detail} = useIssueCopy()(kind)
  const {merge, dismiss} = useResolveIssue()
  const agentKey = useDistributionMe().data?.agent.id
  const {isBusy, error, send} = useSend()
  const isOwn = useIsOwnAnswer()
  const pull = usePull(refetch)
  const prompt = Prompt.usePromptControl()
  const factsOf = useFacts()
  const [choice, setChoice] = useState<Choice>()
  const dismissLabel = t({message: 'Dismiss', context: 'An issue'})
  // Any other kind, or a single record, leaves the cards without `onPress` and hides the line that
  // asks for a tap. Such an issue can only be dismissed here.
  const canMerge = kind === 'duplicate_cin' && records.length > 1

  // `told` is the toast after success and `failed` the text for an error. An issue that is already
  // gone ends like a success, with a toast and the way back, because there is nothing left to do
  // on this page.
  const resolve = (act: () => Promise<unknown>, told: string, failed: string) =>
    send({
      act,
      failed,
      done() {
        Toast.show(told, {type: 'success'})
        goBack()
        return PLACED
      },
      gone() {
        Toast.show(t`This issue is already resolved`)
        goBack()
        return PLACED
      },
    })
  const choose = (kept: Record) => {
    // The ids are fixed at the tap because `records` can be replaced by a refetch while the prompt
    // is open. The kept record is dropped by its id, not by object identity, as a new answer
    // brings new objects: of a, b and c, keeping b gives ['a', 'c'].
    setChoice({kept, ids: records.flatMap(other => (other.id === kept.id ? [] : other.id))})
    prompt.open()
  }
  // Does nothing as long as no record was tapped.
  const keep = () =>
    choice &&
    resolve(
      () =>
        merge
          .mutateAsync({id, keepId: choice.kept.id, ids: choice.ids})
          // The others leave this phone's register, too, even if the answer was lost.
          .finally(() => {
            // Asked when the request has settled, not at the tap. The sync is not awaited, so the
            // toast and the way back don't wait for it, and `finally` passes the outcome of the
            // merge on unchanged.
            if (isOwn()) void syncLocalPeople(agentKey)
          }),
      t`The records are merged`,
      t`The records could not be merged.`,
    )
  // Needs no choice and no prompt, and starts no sync of the local register.
  const wave = () =>
    resolve(
      () => dismiss.mutateAsync(id),
      t`The issue is dismissed`,
      t`The issue could not be dismissed.`,
    )
  const nameOf = ({name}: Record) => name || t`Without a name`
  const keptName = isolated(choice ? nameOf(choice.kept) : '')
  // Counts the stored ids and not the current records, so the warning names exactly what will be
  // sent.
  const count = choice?.ids.length ?? 0
  // Keeping one of three records gives “The 2 other records go into this one.”, and of two “The
  // other record goes into this one.”
  const warning = t`${plural(count, {
    one: 'The other record goes into this one. That can’t be undone.',
    other: 'The # other records go into this one. That can’t be undone.',
  })}`
  // `extraData` is there because the cards depend on more than `records`: without it a list may
  // keep rows with an outdated busy state. The description puts the facts of the kept record above
  // the warning, and without facts the warning stands alone.
  return (
    <>
      <List
        data={records}
        extraData={[isBusy, choice]}
        keyExtractor={record => record.id}
        {...pull}
        contentContainerStyle={{paddingBottom: 24}}
        ListHeaderComponent={
          <View style={[a.px_lg, a.pb_lg, a.gap_sm, width]}>
            {!!detail && (
              <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>{detail}</Text>
            )}
            {canMerge && (
              <Text style={[a.text_md, a.leading_snug, a.font_semi_bold]}>
                {t`Tap the record to keep.`}
              </Text>
            )}
          </View>
        }
        renderItem={({item}) => (
          <View style={[a.px_lg, a.pb_sm, width]}>
            <RecordCard
              name={nameOf(item)}
              detail={item.detail}
              isBusy={merge.isPending && item.id === choice?.kept.id}
              disabled={isBusy}
              onPress={canMerge ? () => choose(item) : undefined}
            />
          </View>
        )}
      />
      <Foot>
        <FormError error={error} />
        <Button
          testID="dismissIssue"
          label={dismissLabel}
          color="secondary"
          size="large"
          disabled={isBusy}
          onPress={wave}
        >
          <ButtonText>{dismissLabel}</ButtonText>
          {dismiss.isPending && <ButtonIcon icon={Loader} />}
        </Button>
      </Foot>
      <Prompt.Basic
        control={prompt}
        title={t`Keep ${keptName}?`}
        // Doubles often share their name.
        description={[factsOf(choice?.kept.detail), warning].filter(Boolean).join('\n\n')}
        confirmButtonCta={t`Merge`}
        onConfirm={keep}
      />
    </>
  )
}

/** What tells a record from its doubles, in one line. */
function useFacts() {
  const {inLine} = useReading()
  // The detail arrives as one string with ' · ' between its parts: 'A · B' becomes `inLine('A',
  // 'B')`. Without a detail there is no line at all.
  return (detail?: string) => (detail ? inLine(...detail.split(' · ')) : undefined)
}

interface CardProps {
  name: string
  detail?: string
  /**
   * Only the kept card shows the loader during a merge, whereas `disabled` holds for all cards
   * while anything is being sent.
   */
  isBusy: boolean
  disabled: boolean
  onPress?: () => void
}

/**
 * Without `onPress` the card only shows the record. The label starts with “Keep”, by which the
 * test finds the cards.
 */
function RecordCard({name, detail, isBusy, disabled, onPress}: CardProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const facts = useFacts()(detail)
  return (
    <Card label={t`Keep ${name}`} disabled={disabled} onPress={onPress} style={a.p_lg}>
      <Text style={[a.text_md, a.font_bold, a.leading_snug]}>{name}</Text>
      {!!facts && <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>{facts}</Text>}
      {isBusy && <Loader size="sm" />}
    </Card>
  )
}
