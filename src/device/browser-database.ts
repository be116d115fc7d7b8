/** Opens a database of the browser. It has one table, "values", by name. */
export function openDatabase(name: string) {
  const request = indexedDB.open(name, 1);
  request.onupgradeneeded = () => request.result.createObjectStore('values');
  return finished(request);
}

export function finished<T>(request: IDBRequest<T>) {
  return new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = (event) => {
      // An unhandled request error would end the whole transaction.
      event.preventDefault();
      reject(request.error ?? new Error('The browser refused its database.'));
    };
  });
}
