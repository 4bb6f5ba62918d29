import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {openAppSettings} from '@/platform/app-settings'

/** Says what the phone doesn't allow, and leads to where that is changed: it doesn't ask a second time. */
export const tellBlocked = (words: string) =>
  Toast.show(<Blocked words={words} />, {type: 'error', duration: 8000})

function Blocked({words}: {words: string}) {
  const {t} = useLingui()
  return (
    <Toast.Outer>
      <Toast.Text>{words}</Toast.Text>
      <Toast.Action label={t`Open settings`} onPress={() => void openAppSettings()}>
        {t`Settings`}
      </Toast.Action>
    </Toast.Outer>
  )
}
