import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {GlassCard} from '@/components/glass/surfaces'
import {FIELD_INSET, ISLAND_SIDE} from '@/components/island/measures'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {DM_SERVICE_HEADERS} from '@/lib/constants'
import type {ConvoState} from '@/state/messages/convo/state'
import {useMirvakConvoOptional} from '@/state/messages/mirvak-chat/provider'
import {useAgent} from '@/state/session'
import {useAcceptOverride} from '../list/accept-override'

/** Stands in the field's place until the user has taken up a request. */
export function ChatStatusInfo({convoState}: {convoState: ConvoState | undefined}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const agent = useAgent()
  const own = useMirvakConvoOptional()
  const {setAcceptOverride} = useAcceptOverride()
  const accept = async () => {
    setAcceptOverride(true)
    try {
      if (own) return await own.acceptConversation?.()
      const convoId = convoState?.convo?.id ?? ''
      const options = {headers: DM_SERVICE_HEADERS}
      await agent.call('chat.zudi.convo.acceptConvo', {convoId}, options)
      convoState?.markConvoAccepted?.()
    } catch (error) {
      setAcceptOverride(false)
      Toast.showError(error)
    }
  }
  return (
    <View style={{paddingHorizontal: ISLAND_SIDE + FIELD_INSET}}>
      <GlassCard radius={26}>
        <View style={{padding: 14, gap: 14}}>
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {t`They want to write to you. They won’t know that you have read this until you accept.`}
          </Text>
          <Button label={t`Accept`} color="primary" size="large" onPress={() => void accept()}>
            <ButtonText>{t`Accept`}</ButtonText>
          </Button>
        </View>
      </GlassCard>
    </View>
  )
}
