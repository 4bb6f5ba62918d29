/*
 * Shows who the call was with and why it ended, with a button to close and, where the ended call
 * holds a request, one to call again. The reason is turned into text by endedReasonText, which
 * gets the translator passed in. Both buttons act through the call context: closing calls
 * dismissEnded, calling again hands the same request to initiateCall.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {MirvakAudioCallGlyph as Handset} from '@/components/icons/MirvakAudioCallGlyph'
import {MirvakVideoCallGlyph as Camera} from '@/components/icons/MirvakVideoCallGlyph'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useRow} from '@/components/kit/row'
import {CallBackdrop} from '@/screens/calls/kit/CallBackdrop'
import {CallControl} from '@/screens/calls/kit/CallControl'
import {CallIdentity} from '@/screens/calls/kit/CallIdentity'
import {useTrayBottom} from '@/screens/calls/kit/ControlsTray'
import {endedReasonText} from '@/screens/calls/kit/clock'
import {CALL} from '@/screens/calls/kit/look'
import {StatusLine} from '@/screens/calls/kit/notes'
import {useCall} from '@/state/calls/context'
import type {ActiveCall, EndedCall} from '@/state/calls/types'
import {place} from './place'

/** How it ended, for a moment. */
export function EndedCallScreen({call, ended}: {call: ActiveCall; ended: EndedCall}) {
  const {t, i18n} = useLingui()
  const {initiateCall, dismissEnded} = useCall()
  const row = useRow()
  // Starts from the same tray measure as the incoming screen and adds the same 16, so the buttons
  // sit at the same height on both.
  const bottom = useTrayBottom() + 16
  // Decides three things at once: whether the second button exists, which icon it has, and how the
  // row is spread. A request for a video call gives the camera, any other the handset.
  const {request} = ended
  return (
    <View testID="endedCall" style={StyleSheet.absoluteFill}>
      <CallBackdrop avatar={call.remoteAvatar} />
      <View style={place.identity}>
        <CallIdentity
          encrypted={false}
          name={call.remoteName}
          avatar={call.remoteAvatar}
          status={<StatusLine text={endedReasonText(ended, message => i18n._(message))} />}
        />
      </View>
      <View style={[row, request ? styles.apart : styles.middle, {bottom}]}>
        <CallControl
          icon={Cross}
          size={CALL.ANSWER}
          label={t`Close`}
          testID="callClose"
          onPress={dismissEnded}
        />
        {request && (
          <CallControl
            icon={request.callType === 'video' ? Camera : Handset}
            tone="accept"
            size={CALL.ANSWER}
            label={t`Call again`}
            testID="callAgain"
            onPress={() => initiateCall(request)}
          />
        )}
      </View>
    </View>
  )
}

/**
 * Two buttons are pushed to the sides, a lone one is centred. The bottom is set inline, as it
 * comes from a hook.
 */
const styles = StyleSheet.create({
  apart: {position: 'absolute', left: 40, right: 40, justifyContent: 'space-between'},
  middle: {position: 'absolute', left: 40, right: 40, justifyContent: 'center'},
})
