import {useLingui} from '@lingui/react/macro'
import {StyleSheet} from 'react-native'
import {MirvakAudioCallGlyph} from '@/components/icons/MirvakAudioCallGlyph'
import type {IconProps} from '@/components/icons/template'
import * as Toast from '@/components/Toast'
import {callPhone, telUri} from '@/lib/links/tel'
import {forceLTR, isolated} from '@/lib/strings/text'
import {Row} from './Row'

/** The telephone as rows draw their icons. */
export const Phone = ({style}: IconProps) => (
  <MirvakAudioCallGlyph size={24} color={String(StyleSheet.flatten(style)?.color)} />
)

interface Props {
  name: string
  phone: string | null | undefined
  /** Where it can be dialled as it is written. */
  country?: string | null
  /** Where it can be read nowhere else. */
  showsNumber?: boolean
  testID?: string
}

/** Rings somebody up, where there is a number. */
export function CallRow({name, phone, country, showsNumber, testID}: Props) {
  const {t} = useLingui()
  if (!phone || !/\d/.test(telUri(phone))) return null
  const call = () =>
    callPhone(phone, country).catch(() =>
      Toast.show(t`No app on this phone opens that.`, {type: 'error'}),
    )
  return (
    <Row
      testID={testID}
      icon={Phone}
      title={t`Call ${isolated(name)}`}
      subtitle={showsNumber ? forceLTR(phone) : undefined}
      chevron
      accessibilityHint={t`Opens the phone app`}
      onPress={() => void call()}
    />
  )
}
