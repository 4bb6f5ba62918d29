import {useLingui} from '@lingui/react/macro'
import {useEffect, useReducer, useRef, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {CircleCheck_Stroke2_Corner0_Rounded as Done} from '@/components/icons/CircleCheck'
import {useAnnounced} from '@/components/kit/announced'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {H3, P} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'
import {wait} from '@/lib/async/wait'
import {LONGEST_REPORT} from '@/lib/moderation/limits'
import {idOfSubject, parseReportSubject, type ReportSubject} from '@/lib/moderation/report-subject'
import {useAnalytics} from '@/state/analytics/analytics'
import {useOpenState} from '@/state/kept-forms'
import {useLabelersQuery} from '@/state/queries/preferences/label-definitions'
import {useTellFailure} from '@/state/shell/tell-failure'
import {CategoryCard, OptionCard, OptionCardSkeleton} from './cards'
import {useCopyForSubject, useReportOptions} from './options'
import {initialState, type Labeler, type ReportOption, type ReportState, reducer} from './state'
import {labelerFor, useSubmitReportMutation} from './submit'

interface Props {
  control: Dialog.DialogControl
  /** The view of what is reported, with its `$type`. */
  subject: unknown
  /** After the report has been sent and the dialog has closed. */
  onAfterSubmit?: () => void
}

export const useReportDialogControl = Dialog.useDialogControl

export const useGlobalReportDialogControl = () =>
  useGlobalDialogsControlContext().reportDialogControl

/** For all who have no dialog of their own. */
export function GlobalReportDialog() {
  const {control, value} = useGlobalReportDialogControl()
  return <ReportDialog control={control} subject={value?.subject} />
}

export function ReportDialog({control, subject: raw, onAfterSubmit}: Props) {
  const {metric} = useAnalytics()
  const isSent = useRef(false)
  const subject = parseReportSubject(raw)
  const onClose = () => {
    metric('reportDialog:close')
    if (isSent.current) onAfterSubmit?.()
    isSent.current = false
  }
  return (
    <EditSheet fits control={control} onClose={onClose}>
      {subject ? (
        <Inner
          control={control}
          subject={subject}
          onSent={() => {
            isSent.current = true
          }}
        />
      ) : (
        <Invalid />
      )}
    </EditSheet>
  )
}

function Invalid() {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  return (
    <Dialog.ScrollableInner label={t`Report`}>
      <View style={a.gap_md}>
        <H3>{t`This can’t be reported`}</H3>
        <P>{t`Something about it is missing. You can report the account instead.`}</P>
        <Button label={t`Close`} size="large" color="secondary" onPress={() => close()}>
          <ButtonText>{t`Close`}</ButtonText>
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}

/** So long it is seen that the report is under way, and that it has arrived. */
const PENDING_MS = 800
const DONE_MS = 1200

interface InnerProps {
  control: Dialog.DialogControl
  subject: ReportSubject
  onSent: () => void
}

function useSend({control, subject, onSent}: InnerProps, labelers: readonly Labeler[]) {
  const {t} = useLingui()
  const {metric, logger} = useAnalytics()
  const {mutateAsync: submit} = useSubmitReportMutation()
  const [kept, keep] = useOpenState(`report of ${idOfSubject(subject)}`, '')
  const [state, dispatch] = useReducer(reducer, kept, details =>
    reducer(initialState, {type: 'setDetails', details}),
  )
  const write = (details: string) => {
    dispatch({type: 'setDetails', details})
    keep(details)
  }
  const [stage, setStage] = useState<'open' | 'pending' | 'done'>('open')
  const busy = useRef(false)
  const {isHere, fail} = useTellFailure(words => dispatch({type: 'setError', error: words}))
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(leaving.current), [])
  useEditUnsaved(stage !== 'done' && !!state.details?.trim(), true, stage === 'pending')

  const send = async (option: ReportOption) => {
    if (busy.current) return
    const labeler = labelerFor(option.reason, labelers)
    if (!labeler) {
      dispatch({type: 'setError', error: t`Nobody takes reports for this reason yet.`})
      return
    }
    busy.current = true
    dispatch({type: 'selectLabeler', labeler})
    // What is being written stays in sight.
    if (state.detailsOpen) dispatch({type: 'showDetails'})
    dispatch({type: 'clearError'})
    setStage('pending')
    const sent: ReportState = {
      ...state,
      selectedOption: option,
      selectedLabeler: labeler,
      activeStepIndex1: 4,
    }
    try {
      await wait(PENDING_MS, submit({subject, state: sent}))
      const {handle} = labeler.creator
      metric('reportDialog:success', {reason: option.reason, labeler: handle, details: false})
      // By now the sheet may be open for another report.
      if (!isHere()) return
      setStage('done')
      onSent()
      leaving.current = setTimeout(() => control.close(), DONE_MS)
    } catch (error) {
      metric('reportDialog:failure')
      logger.error(error as Error, {source: 'ReportDialog'})
      fail(error, t`The report could not be sent. Please try again.`)
      setStage('open')
      busy.current = false
    }
  }
  return {state, dispatch, write, stage, send}
}

function Inner(props: InnerProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {data, isError, refetch} = useLabelersQuery()
  const {state, dispatch, write, stage, send} = useSend(props, data?.labelers ?? [])
  const {categories, otherOption} = useReportOptions()
  const title = t(useCopyForSubject(props.subject).title)
  const {selectedCategory: category, selectedOption: option} = state

  const back = () => {
    dispatch({type: 'clearError'})
    dispatch({type: option && category?.key !== 'other' ? 'clearOption' : 'clearCategory'})
  }
  const choose = (option: ReportOption) => {
    dispatch({type: 'selectOption', option})
    // Written for another reason: it would go out with this one, so it is shown.
    if (state.details) dispatch({type: 'showDetails'})
  }
  if (stage === 'done') return <Thanks />
  if (!data && isError) {
    return (
      <Dialog.ScrollableInner label={title}>
        <LoadError onRetry={() => void refetch()} />
      </Dialog.ScrollableInner>
    )
  }
  const asked = category ? t((option ?? category).title) : title
  return (
    <Dialog.ScrollableInner label={asked}>
      <View style={a.gap_lg}>
        <View style={a.gap_xs}>
          <H3>{asked}</H3>
          <P style={text_contrast_medium}>
            {option
              ? t`Only the people who look after the rules will see your report.`
              : t`What is wrong with it?`}
          </P>
        </View>
        {option ? (
          <Details
            state={state}
            isPending={stage === 'pending'}
            onShow={() => dispatch({type: 'showDetails'})}
            onChange={write}
            onSend={() => void send(option)}
          />
        ) : (
          <View style={a.gap_sm}>
            {!data
              ? [1, 2, 3, 4].map(key => <OptionCardSkeleton key={key} />)
              : category
                ? category.options.map(one => (
                    <OptionCard key={one.reason} option={one} onSelect={choose} />
                  ))
                : categories.map(one => (
                    <CategoryCard
                      key={one.key}
                      option={one}
                      onSelect={option => dispatch({type: 'selectCategory', option, otherOption})}
                    />
                  ))}
          </View>
        )}
        {category && (
          <Button
            label={t`Back`}
            size="large"
            color="secondary"
            disabled={stage === 'pending'}
            onPress={back}
          >
            <ButtonText>{t`Back`}</ButtonText>
          </Button>
        )}
      </View>
    </Dialog.ScrollableInner>
  )
}

interface DetailsProps {
  state: ReportState
  isPending: boolean
  onShow: () => void
  onChange: (details: string) => void
  onSend: () => void
}

function Details({state, isPending, onShow, onChange, onSend}: DetailsProps) {
  const {t} = useLingui()
  const {palette} = useTheme()
  useAnnounced(state.error)
  // What says nothing by itself has to be told.
  const isOpen = state.detailsOpen || state.selectedCategory?.key === 'other'
  return (
    <View style={a.gap_md}>
      {isOpen ? (
        <TextField.Root>
          <TextField.Input
            label={t`Details`}
            placeholder={t`What should we know? (optional)`}
            value={state.details ?? ''}
            onChangeText={onChange}
            maxLength={LONGEST_REPORT}
            multiline
            numberOfLines={4}
          />
        </TextField.Root>
      ) : (
        <Button label={t`Add details`} size="large" color="secondary" onPress={onShow}>
          <ButtonText>{t`Add details`}</ButtonText>
        </Button>
      )}
      {state.error && (
        <P accessibilityRole="alert" style={{color: palette.negative_500}}>
          {state.error}
        </P>
      )}
      <Button
        label={t`Send report`}
        size="large"
        color="primary"
        disabled={isPending}
        onPress={onSend}
      >
        <ButtonText>{t`Send report`}</ButtonText>
        {isPending && <ButtonIcon icon={Loader} />}
      </Button>
    </View>
  )
}

function Thanks() {
  const {t} = useLingui()
  const {palette, atoms} = useTheme()
  return (
    <Dialog.ScrollableInner label={t`Your report was sent`}>
      <View accessibilityLiveRegion="polite" style={[a.align_center, a.gap_md, a.py_2xl]}>
        <Done size="2xl" fill={palette.positive_500} />
        <H3>{t`Thank you`}</H3>
        <P style={[a.text_center, atoms.text_contrast_medium]}>{t`We will look at it.`}</P>
      </View>
    </Dialog.ScrollableInner>
  )
}
