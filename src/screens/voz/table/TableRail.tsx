import {useLingui} from '@lingui/react/macro'
import {MicButton} from '@/components/games/mic/MicButton'
import {Rail, RailButton} from '@/components/voz/rail/Rail'
import {MenuButton} from '@/components/voz/sheets/rules/MenuButton'
import type {TableVoice} from '@/state/games/voice/voice'
import {WayOut} from '../WayOut'
import {TalkMark} from './sheets/TalkSheet'

interface Props {
  onLeave: () => void
  /** Without a table there is nobody to talk to. */
  onTalk?: () => void
  /** Before the first hand there are no rules to look up. */
  onMenu?: () => void
  voice?: TableVoice
}

/** The buttons beside an online table. */
export function TableRail({onLeave, onTalk, onMenu, voice}: Props) {
  const {t} = useLingui()
  const leave = <WayOut testID="sigLeaveTable" label={t`Leave the table`} onPress={onLeave} />
  const talk = onTalk && (
    <RailButton
      testID="sigTalkButton"
      label={t`Say something`}
      icon={<TalkMark />}
      onPress={onTalk}
    />
  )
  const items = [
    {name: 'leave', button: leave},
    {name: 'talk', button: talk},
    {name: 'menu', button: onMenu && <MenuButton onPress={onMenu} />},
    {name: 'mic', button: voice && <MicButton voice={voice} />},
  ]
  return <Rail items={items.filter(({button}) => !!button)} />
}
