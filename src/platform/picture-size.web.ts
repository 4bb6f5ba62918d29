export const pictureSize = (uri: string) =>
  new Promise<{width: number; height: number}>((resolve, reject) => {
    const picture = new window.Image()
    picture.onload = () => resolve({width: picture.naturalWidth, height: picture.naturalHeight})
    picture.onerror = () => reject(new Error('The picture could not be loaded'))
    picture.src = uri
  })
