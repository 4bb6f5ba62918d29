/*
 * Draws a titled QR code, lets a button turn it into a picture shown below, and adds a bare code
 * and a bordered gradient. The picture comes from the mounted code itself, through its ref, so the
 * code has to be on screen before the button can work.
 */
import {useRef, useState} from 'react'
import {Image, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {RADIUS} from '@/components/kit/tokens'
import {MediaInsetBorder} from '@/components/media/MediaInsetBorder'
import {QrCode, type QrCodeHandle, QrCodeInner} from '@/components/QrCode/QrCode'
import {atoms as a, LinearGradientBackground} from '@/components/theme'
import {useSay} from './pieces'

const LINK = 'https://mirvak.example/start/amina.example/3kabcdefghij'
const CAPTURE = 'Capture'

/** QR codes, the picture that is made of one, and the border over pictures. */
export function Codes() {
  const title = useSay()('Makers of Rabat', 'حِرَفيّو الرباط')
  // Gives the button access to capture. Before the code is mounted current is null, and the
  // optional call then yields undefined.
  const code = useRef<QrCodeHandle>(null)
  // The empty string means that there is no picture: it keeps the Image out, and a missing result
  // falls back to it. A later capture replaces the earlier one.
  const [picture, setPicture] = useState('')
  return (
    <View style={[a.gap_lg, a.align_center]}>
      <QrCode ref={code} link={LINK} title={title} />
      <Button
        label={CAPTURE}
        color="secondary"
        size="small"
        onPress={async () => setPicture((await code.current?.capture()) ?? '')}
      >
        <ButtonText>{CAPTURE}</ButtonText>
      </Button>
      {picture !== '' && (
        <Image
          accessibilityLabel="The captured code"
          source={{uri: picture}}
          style={{width: 160, height: 212}}
        />
      )}
      <View style={{padding: 10, borderRadius: RADIUS.surface, backgroundColor: '#ffffff'}}>
        <QrCodeInner link={LINK} size={140} />
      </View>
      <View style={{width: 160, height: 100}}>
        <LinearGradientBackground
          gradient="dusk"
          style={[a.flex_1, a.rounded_md, a.overflow_hidden]}
        />
        <MediaInsetBorder />
      </View>
    </View>
  )
}
