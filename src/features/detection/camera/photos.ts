export const MOST_BYTES = 10485760

/** Why a picture from the album isn't taken; empty when it is. */
export function albumProblem({ size, type, name }: Pick<File, 'size' | 'type' | 'name'>) {
  if (size > MOST_BYTES) return '上传图片大小不能超过10MB'
  const extension = (type ? type.split('/') : name.split('.')).at(-1)!
  return ['png', 'jpg', 'jpeg', 'PNG', 'JPG', 'JPEG'].includes(extension) ? '' : '请上传png,jpg,jpeg格式图片'
}
