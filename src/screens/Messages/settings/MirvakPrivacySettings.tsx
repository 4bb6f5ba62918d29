/*
 * Shows and changes what others may learn of the reader, and who may call them. The settings to
 * draw, the failure with its retry and the two functions that save come from useMirvakPrivacy.
 * Nothing is copied into local state here, so a switch moves only once the hook hands out new
 * settings.
 */
import {useLingui} from '@lingui/react/macro'
import * as Toggle from '@/components/forms/Toggle'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {PersonX_Stroke2_Corner0_Rounded_Large as Nobody} from '@/components/icons/PersonX'
import {Error as LoadError} from '@/components/List/Error'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {Choice} from './Choice'
import {useMirvakPrivacy} from './privacy'

/** For those who use the own chat. */
export function MirvakPrivacySettings() {
  const {t} = useLingui()
  const {settings, hasFailed, retry, change, changeWhoCanCall} = useMirvakPrivacy()
  // Failure is checked first, since settings may be missing then too, and the loading rows would
  // stay in place of the retry.
  if (hasFailed) {
    return <LoadError message={t`Your privacy settings could not be loaded.`} onRetry={retry} />
  }
  if (!settings) return <Loading rows={5} />
  // Defaults fill in only what is undefined: settings of {readReceipts: false} give receipts off,
  // last seen on and calls from everyone.
  const {whoCanCall = 'everyone', readReceipts = true, lastSeen = true} = settings
  return (
    <>
      <Surface title={t`What others see`}>
        <Switch
          label={t`That I have read a message`}
          value={readReceipts}
          onChange={value => void change('readReceipts', value)}
        />
        <Switch
          label={t`When I was last here`}
          value={lastSeen}
          onChange={value => void change('lastSeen', value)}
        />
      </Surface>
      <Choice
        title={t`Who can call me`}
        value={whoCanCall}
        onChange={value => void changeWhoCanCall(value)}
        options={[
          {value: 'everyone', label: t`Everyone`, icon: Globe},
          {value: 'following', label: t`People I follow`, icon: Group},
          {value: 'nobody', label: t`Nobody`, icon: Nobody},
        ]}
      />
    </>
  )
}

interface SwitchProps {
  label: string
  value: boolean
  onChange: (value: boolean) => void
}

/**
 * Draws the value it is given and reports the new one without keeping it. The label also serves as
 * the name of the toggle item.
 */
const Switch = ({label, value, onChange}: SwitchProps) => (
  <Toggle.Item
    name={label}
    type="switch"
    label={label}
    value={value}
    onChange={onChange}
    style={[a.justify_between, a.px_lg, {minHeight: 52}]}
  >
    <Toggle.LabelText>{label}</Toggle.LabelText>
    <Toggle.Switch />
  </Toggle.Item>
)
