/*
 * Drives the shutter button from one recording flag. Holding sets it, pressing or letting go
 * clears it, and an effect turns it into the progress that the button receives.
 */
import {useEffect, useState} from 'react'
import {Easing, useSharedValue, withTiming} from 'react-native-reanimated'
import {ShutterButton} from '@/screens/stories/StoryCamera/ShutterButton'
import {Line} from './pieces'

const LENGTH = {duration: 5000, easing: Easing.linear}

/** The camera's shutter where no bar lends its own. */
export function Shutter() {
  const [isRecording, setRecording] = useState(false)
  const progress = useSharedValue(0)
  useEffect(() => {
    // Runs evenly, so after 2.5 seconds progress is 0.5. Setting 0 on release replaces the running
    // animation.
    if (isRecording) progress.set(withTiming(1, LENGTH))
    else progress.set(0)
  }, [progress, isRecording])
  return (
    <Line>
      <ShutterButton
        isRecording={isRecording}
        progress={progress}
        onPress={() => setRecording(false)}
        onHold={() => setRecording(true)}
        onLetGo={() => setRecording(false)}
      />
    </Line>
  )
}
