import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {type ScrollViewInstance, View} from 'react-native'
import {useStore} from '@/base/store'
import {Still} from '@/components/forms/Still'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Empty} from '@/components/notes/Empty'
import {Foot} from '@/components/orders/checkout/Foot'
import {useCameraWords} from '@/components/photos/useCameraWords'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {NotShown} from '@/components/trade/NotShown'
import {uploadSmallerImage} from '@/lib/api/mirvak/pictures'
import type {Service, ServiceStatus} from '@/lib/bookings/api/services/record'
import {MAX_PHOTOS} from '@/lib/bookings/limits'
import type {ServiceProblem} from '@/lib/bookings/service-form'
import {Photos} from '@/screens/shop/ListingEditor/photos/Photos'
import {EditorLoading, SaveButton} from '@/screens/shop/ListingEditor/pieces'
import {useOwnServiceQuery} from '@/state/bookings/queries/services/services'
import {keptStreet} from '@/state/bookings/street'
import {forgetForm, readKeptForm, useKeeping} from '@/state/kept-forms'
import {shootCatalogPhotos} from '@/state/posts/handoffs/catalog-photos'
import {useSession} from '@/state/session'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {takeListingPhotos} from '@/state/shop/seller/listing-photos'
import {createServiceEditor, type ServiceEditor, type Tools} from './editor'
import {Fields} from './Fields'
import {useSave} from './useSave'

/** Where a seller changes what people can book. */
export function EditServiceScreen({route}: ScreenProps<'EditService'>) {
  const {t} = useLingui()
  useMinimalShell()
  return (
    <Layout.Screen testID="serviceEditor">
      <Layout.ViewHeader title={t`Edit service`} />
      <Existing serviceId={route.params.serviceId} />
    </Layout.Screen>
  )
}

function Existing({serviceId}: {serviceId: string}) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {data, error, isFetching, refetch} = useOwnServiceQuery(serviceId)
  // The form begins with what the server says now, and keeps what is typed from then on.
  const [opened, setOpened] = useState<Service>()
  if (!opened && data && !isFetching) setOpened(data)

  if (opened && opened.sellerDid !== currentAccount?.did) {
    return <Empty icon={Calendar} sentence={t`Only its seller can change this service.`} page />
  }
  if (opened) return <Editor service={opened} />
  if (!error || isFetching) return <EditorLoading />
  return (
    <NotShown
      error={error}
      gone={{icon: Calendar, title: t`This service is no longer there`}}
      sentence={t`This service could not be loaded.`}
      onRetry={refetch}
    />
  )
}

function Editor({service}: {service: Service}) {
  const about = `service ${service.id}`
  const [editor] = useState(() =>
    createServiceEditor(service, opened => readKeptForm(about, opened), keptStreet(service.id)),
  )
  useEffect(() => editor.open(), [editor])
  useKeeping(
    about,
    editor.opened,
    useStore(editor.now, ({form}) => form),
  )
  const page = useRef<ScrollViewInstance>(null)
  const discard = () => forgetForm(about)
  const fieldsAt = useRef(0)
  const places = useRef(new Map<ServiceProblem, number>())
  const scrollToFirst = (problems: ServiceProblem[]) => {
    const first = Math.min(...problems.map(problem => places.current.get(problem) ?? 0))
    page.current?.scrollTo({y: fieldsAt.current + first, animated: true})
  }
  const save = useSave({editor, scrollToFirst})
  const whileSaving = useWhileSaving()
  const isDirty = useStore(editor.now, editor.isDirty)
  const leave = useLeave(isDirty, discard, save.busy ? whileSaving : undefined)
  const onSaved = () => {
    discard()
    leave()
  }
  return (
    <>
      <Layout.KeyboardAwareContent
        ref={page as never}
        style={a.flex_1}
        contentContainerStyle={{paddingBottom: 40}}
      >
        <Still isOn={save.busy !== undefined} style={[a.gap_xl, a.pt_sm]}>
          <PhotoPart editor={editor} />
          <View
            onLayout={({nativeEvent}) => {
              fieldsAt.current = nativeEvent.layout.y
            }}
          >
            <Fields editor={editor} onPlace={(problem, y) => places.current.set(problem, y)} />
          </View>
        </Still>
      </Layout.KeyboardAwareContent>
      <SaveBar status={service.status} save={{...save, onSaved}} />
    </>
  )
}

function PhotoPart({editor}: {editor: ServiceEditor}) {
  const images = useStore(editor.now, ({form}) => form.images)
  const uploading = useStore(editor.now, now => now.uploading)
  const words = useCameraWords()
  const tools: Tools = {
    take: async (source, limit) =>
      source === 'camera'
        ? (await shootCatalogPhotos(limit)).map(uri => ({uri}))
        : takeListingPhotos(source, limit, words),
    upload: ({uri}) => uploadSmallerImage(uri, `service-${Date.now()}.jpg`),
    complain: error => Toast.showError(error),
  }
  return (
    <Photos
      images={images}
      uploading={uploading}
      most={MAX_PHOTOS}
      onAdd={source => void editor.addPhotos(source, tools)}
      onMakeCover={editor.makeCover}
      onRemove={editor.removePhoto}
    />
  )
}

type Saving = ReturnType<typeof useSave> & {onSaved: () => void}

interface SaveBarProps {
  status: ServiceStatus
  save: Saving
}

function SaveBar({status, save}: SaveBarProps) {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <Foot>
      <View style={[row, a.gap_md]}>
        {status === 'draft' ? (
          <>
            <Save {...save} status="draft" label={t`Save draft`} />
            <Save {...save} status="active" label={t`Publish`} isMain />
          </>
        ) : (
          <Save {...save} status={status} label={t`Save`} isMain />
        )}
      </View>
    </Foot>
  )
}

interface SaveProps extends Saving {
  status: ServiceStatus
  label: string
  isMain?: boolean
}

const Save = ({busy, submit, onSaved, status, label, isMain = false}: SaveProps) => (
  <SaveButton
    testID={`service-save-${status}`}
    label={label}
    isMain={isMain}
    isBusy={busy !== undefined}
    isThisOne={busy === status}
    onPress={() => submit(status, onSaved)}
  />
)
