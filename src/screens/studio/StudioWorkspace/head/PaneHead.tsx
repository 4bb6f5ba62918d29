import {useLingui} from '@lingui/react/macro'
import {Button} from '@/components/Button/Button'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {useTheme} from '@/components/theme'

interface Props {
  title: string
  /** It came out of the conversation, which lies beneath it. */
  isFromCard: boolean
  /** The screen inside is on a page of its own, and takes the way back. */
  isInside: boolean
  onBack: () => void
}

/** The header's pieces while a pane is open. */
export function PaneHead({title, isFromCard, isInside, onBack}: Props) {
  const {t} = useLingui()
  const {mirror} = useReading()
  const {atoms} = useTheme()
  const isDown = isFromCard && !isInside
  return (
    <>
      <Layout.Header.Slot>
        <Button
          testID="paneBack"
          label={isDown ? t`Put away` : t`Go back`}
          accessibilityHint={isDown ? t`Leads back to the conversation` : ''}
          size="small"
          variant="ghost"
          color="secondary"
          shape="round"
          onPress={onBack}
        >
          <ArrowLeft
            width={22}
            fill={atoms.text.color}
            style={isDown ? {transform: [{rotate: '-90deg'}]} : mirror}
          />
        </Button>
      </Layout.Header.Slot>
      <Layout.Header.Content>
        <Layout.Header.TitleText>{title}</Layout.Header.TitleText>
      </Layout.Header.Content>
      <Layout.Header.Slot />
    </>
  )
}
