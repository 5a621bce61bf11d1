#!/bin/sh
# Controls the phone's SSH server. The phone runs this script with one of these arguments, and sets PHONE_ROOT to the
# directory of its files:
#
#   checkkey   creates the host key and the configuration if they do not exist
#   clearkey   deletes the host key, so that checkkey creates a new one
#   getkeyfp   prints the fingerprint of the host key, on the second of three lines
#   start      runs the server in the foreground, on the addresses and ports in PHONE_ADDRESSES
#   stop, restart   for use in a shell: end the server, which the phone then starts again
folder=${PHONE_ROOT%/}/VelorDir/nvdata/etc
key=$folder/ssh_host_key
configuration=$folder/sshd_config
pid_file=${PHONE_ROOT%/}/run/sshd.pid
server=$(command -v sshd || command -v /usr/sbin/sshd) || {
    echo "There is no SSH server on this machine." >&2
    exit 1
}

case $1 in
checkkey)
    umask 077
    mkdir -p "$folder"
    [ -s "$key" ] || ssh-keygen -q -t ed25519 -N "" -C phone -f "$key" || exit 1
    [ -s "$configuration" ] || cat >"$configuration" <<END
PasswordAuthentication no
KbdInteractiveAuthentication no
AllowTcpForwarding no
X11Forwarding no
ClientAliveInterval 600
END
    ;;
clearkey)
    rm -f "$key" "$key.pub"
    ;;
getkeyfp)
    [ -s "$key.pub" ] || exit 1
    echo "The key of the SSH server:"
    ssh-keygen -l -f "$key.pub" | cut -d " " -f 2
    echo "(ED25519)"
    ;;
start)
    rm -f "$pid_file"
    set --
    for address in $PHONE_ADDRESSES; do
        set -- "$@" -o "ListenAddress=$address"
    done
    exec "$server" -D -f "$configuration" -o "HostKey=$key" -o "PidFile=$pid_file" -o "Banner=$folder/issue" "$@"
    ;;
stop | restart)
    [ ! -s "$pid_file" ] || kill "$(cat "$pid_file")"
    ;;
*)
    sed -n '2,/^folder/s/^# \?//p' "$0"
    exit 2
    ;;
esac
