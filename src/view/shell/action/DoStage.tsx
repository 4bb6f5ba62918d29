import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import type {SentenceAction} from '@/lib/actions/action'
import {endAction, keepTabAction} from '@/state/shell/explore/action'
import {openExplore} from '@/state/shell/explore/open'
import {DO} from '@/state/shell/explore/tabs'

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
