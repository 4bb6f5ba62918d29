/*
 * Opens a sheet in which the user searches for people to follow. FollowDialog brings its own
 * button and dialog control, while FollowDialogWithoutGuide is opened by a control that the caller
 * holds. Both end in Sheet, which wraps PeopleToFollow and hands the guide on to it.
 */
import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {ArrowRight_Stroke2_Corner0_Rounded as ArrowRight} from '@/components/icons/ArrowRight'
import {useReading} from '@/components/kit/reading'
import {useAnalytics} from '@/state/analytics/analytics'
import type {ProgressGuide} from '@/state/feeds/progress-guide'
import {PeopleToFollow} from './PeopleToFollow'

interface Props {
  /** Shows how far the reader is in following ten accounts. */
  guide?: ProgressGuide
  /**
   * Adds an arrow behind the words, chosen by reading direction.
   */
  showArrow?: boolean
  /**
   * Goes to the sheet, so it is about the dialog closing and not about the button.
   */
  onClose?: () => void
}

/** A button that opens a search for people to follow. */
export function FollowDialog({guide, showArrow = false, onClose}: Props) {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const reading = useReading()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Button
        label={t`Find people to follow`}
        size="large"
        color="primary"
        onPress={() => {
          // Each press of the button opens the sheet and records one metric. Opening through
          // FollowDialogWithoutGuide records none here.
          control.open()
          metric('progressGuide:followDialog:open')
        }}
      >
        <ButtonText>{t`Find people to follow`}</ButtonText>
        {showArrow && <ButtonIcon icon={reading.either(ArrowRight, ArrowLeft)} position="right" />}
      </Button>
      <Sheet control={control} guide={guide} onClose={onClose} />
    </>
  )
}

/**
 * Passes no guide, so the header leaves out the progress bar.
 */
export const FollowDialogWithoutGuide = ({control}: {control: Dialog.DialogControl}) => (
  <Sheet control={control} />
)

function Sheet({
  control,
  guide,
  onClose,
}: Pick<Props, 'guide' | 'onClose'> & {control: Dialog.DialogControl}) {
  // The window's height becomes the sheet's least height, so it opens tall however short the list
  // is. The hook renders again when the window changes size, for instance on rotation.
  const {height} = useWindowDimensions()
  return (
    <Dialog.Outer
      control={control}
      onClose={onClose}
      nativeOptions={{minHeight: height, bottomInset: 0}}
    >
      <PeopleToFollow guide={guide} />
    </Dialog.Outer>
  )
}
