/*
 * Shows who is calling, with one button to decline and one to answer. The call itself comes in as
 * a prop, while the two actions come from the call context and take the press without anything
 * added here. Whether it is a video call decides the wording and the icon of the answer button.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {MirvakAudioCallGlyph as Handset} from '@/components/icons/MirvakAudioCallGlyph'
import {MirvakVideoCallGlyph as Camera} from '@/components/icons/MirvakVideoCallGlyph'
import {useRow} from '@/components/kit/row'
import {CallBackdrop} from '@/screens/calls/kit/CallBackdrop'
import {CallControl} from '@/screens/calls/kit/CallControl'
import {CallIdentity} from '@/screens/calls/kit/CallIdentity'
import {useTrayBottom} from '@/screens/calls/kit/ControlsTray'
import {CALL} from '@/screens/calls/kit/look'
import {StatusLine} from '@/screens/calls/kit/notes'
import {useCall} from '@/state/calls/context'
import type {IncomingCall} from '@/state/calls/types'
import {place} from './place'

/** Somebody calls. */
export function IncomingScreen({call}: {call: IncomingCall}) {
  const {t} = useLingui()
  const {acceptCall, declineCall} = useCall()
  const row = useRow()
  const bottom = useTrayBottom() + 16
  const {callerName, callerAvatar, callType, scope, groupName} = call
  const isVideo = callType === 'video'
  // Gives way to the group's name when the scope is 'group' and that name isn't empty. A group
  // video call is then told from a voice call by the camera on the answer button alone.
  const kind = isVideo ? t`Incoming video call` : t`Incoming voice call`
  return (
    <View testID="incomingCall" style={StyleSheet.absoluteFill}>
      <CallBackdrop avatar={callerAvatar} />
      <View style={place.identity}>
        <CallIdentity
          ringing
          name={callerName}
          avatar={callerAvatar}
          status={<StatusLine text={scope === 'group' && groupName ? groupName : kind} />}
        />
      </View>
      <View style={[row, styles.choices, {bottom}]}>
        <CallControl
          isTurned
          icon={Handset}
          tone="end"
          size={CALL.ANSWER}
          label={t({message: 'Decline', context: 'A call'})}
          testID="callDecline"
          onPress={declineCall}
        />
        <CallControl
          icon={isVideo ? Camera : Handset}
          tone="accept"
          size={CALL.ANSWER}
          label={t({message: 'Answer', context: 'A call'})}
          testID="callAnswer"
          onPress={acceptCall}
        />
      </View>
    </View>
  )
}

/**
 * The two choices are kept at opposite sides, 40 from each edge, with the free space between them.
 * Their bottom is added inline, since it comes from a hook.
 */
const styles = StyleSheet.create({
  choices: {position: 'absolute', left: 40, right: 40, justifyContent: 'space-between'},
})
