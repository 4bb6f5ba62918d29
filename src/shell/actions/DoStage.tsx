import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import type {SentenceAction} from '@/lib/actions/action'
import {endAction, keepTabAction} from '@/state/home/explore/action'
import {openExplore} from '@/state/home/explore/open'
import {DO} from '@/state/home/explore/tabs'

/** What there is to do stands on a tab of its own, which takes the sentence over. */
export function DoStage({action}: {action: SentenceAction}) {
  const {t} = useLingui()
  const show = () => {
    keepTabAction(DO, {...action, inTab: true})
    endAction()
    openExplore(DO)
  }
  return (
    <Button label={t`Show me`} color="primary" size="large" onPress={show}>
      <ButtonText>{t`Show me`}</ButtonText>
    </Button>
  )
}
