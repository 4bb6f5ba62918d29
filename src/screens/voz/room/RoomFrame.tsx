import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {type ReactNode, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {MicButton} from '@/components/games/mic/MicButton'
import {VoicesSwitch} from '@/components/games/mic/VoicesSwitch'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {useReading} from '@/components/kit/reading'
import {useAskToLeave} from '@/components/voz/match/useAskToLeave'
import {Rail, RailButton} from '@/components/voz/rail/Rail'
import {MenuButton} from '@/components/voz/sheets/rules/MenuButton'
import {type MoundPage, MoundSheet} from '@/components/voz/sheets/rules/MoundSheet'
import type {SigRules} from '@/lib/voz/engine/rules'
import {S} from '@/lib/voz/look/look'
import type {LineNotice} from '@/lib/voz/table/line-watch'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import {useBackButton} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {StatusPill} from '../table/StatusPill'
import {useStatusWords} from '../table/useStatusWords'
import type {RoomTalk} from './useRoomTalk'

interface Props {
  hook: GameRoomHook
  talk: RoomTalk
  /** What is asked of whoever leaves; nothing where nothing is lost. */
  question: {title?: string; body: string; leave?: string} | null
  onLeave?: () => void
  /** Those of the match that is played. */
  rules?: SigRules
  onNewGame?: () => void
  notice?: LineNotice | null
  children: ReactNode
}

/** What stands around a room's table: the way out, the menu, the microphone, and news of the lines. */
export function RoomFrame(props: Props) {
  const {hook, talk, question, onLeave, rules, onNewGame, notice = null, children} = props
  const {t} = useLingui()
  const {mirror} = useReading()
  const goBack = useGoBack()
  const [menu, setMenu] = useState<MoundPage | null>(null)
  const {room, status, leave} = hook
  const {voice} = talk
  const words = useStatusWords({status: status === 'lost' ? 'lost' : 'open'}, notice)
  const ask = useAskToLeave(!question, question ?? {body: ''}, () => {
    onLeave?.()
    voice.stop()
    leave()
    goBack()
  })
  useBackButton(() => void ask(), useIsFocused())
  return (
    <View testID="sigRoom" style={StyleSheet.absoluteFill}>
      {children}
      <Rail
        items={[
          {
            name: 'leave',
            button: (
              <View style={mirror}>
                <RailButton
                  testID="sigLeaveRoom"
                  label={t`Leave the room`}
                  icon={<ArrowLeft size="md" style={{color: S.text}} />}
                  onPress={() => void ask()}
                />
              </View>
            ),
          },
          ...(rules
            ? [{name: 'menu', button: <MenuButton onPress={() => setMenu('menu')} />}]
            : []),
          ...(room ? [{name: 'mic', button: <MicButton voice={voice} />}] : []),
        ]}
      />
      {!!words && <StatusPill text={words} />}
      {rules && (
        <MoundSheet
          online={room?.host !== hook.me}
          page={menu}
          rules={rules}
          more={<VoicesSwitch voice={voice} />}
          onNewGame={onNewGame}
          onPage={setMenu}
          onClose={() => setMenu(null)}
        />
      )}
    </View>
  )
}
